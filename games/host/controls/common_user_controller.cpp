#include "games/host/controls/common_user_controller.h"
#include "engine/draw/graphic.h"

COMPONENT(CommonUserController);

void CommonUserController::SetActiveController()
{
    struct Choice {
        std::string_view _key;
        Controllers _control;
    };
    for (const auto& [key, control] : {Choice{GameConstants::JOYSTICK_STATUS, Controllers::Joystick},
                                       {GameConstants::GYRO_STATUS, Controllers::GYRO},
                                       {GameConstants::TOUCH_STATUS, Controllers::Touch}})
        if (!Utilities::GetIntPrefData(GameConstants::KeyOfGame(key)))
            return SetActiveController(control);
}

void CommonUserController::SetActiveController(Controllers control)
{
    _activeController = control;
    if (Joystick)
        Joystick->SetShown(control == Controllers::Joystick);
}

static void ShowArrow(Object* arrow, float scale, Colour tint)
{
    if (!arrow)
        return;
    arrow->SetScale({scale, scale, 1});
    if (auto picture = arrow->Get<Graphic>())
        picture->SetTint(tint);
}

constexpr Colour White;
constexpr Colour Grey{0.5f, 0.5f, 0.5f, 1};

void CommonUserController::MoveLeft()
{
    ShowArrow(LeftArrow.Get(), 1.15f, Grey);
    ShowArrow(RightArrow.Get(), 1, White);
}

void CommonUserController::MoveRight()
{
    ShowArrow(RightArrow.Get(), 1.15f, Grey);
    ShowArrow(LeftArrow.Get(), 1, White);
}

void CommonUserController::NoMovement()
{
    for (const Ref<Object>& arrow : {LeftArrow, RightArrow})
        ShowArrow(arrow.Get(), 1, White);
}
