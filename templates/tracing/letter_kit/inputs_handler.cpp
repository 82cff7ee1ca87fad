#include "templates/tracing/letter_kit/inputs_handler.h"
#include "engine/draw/sprite.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/ui/input.h"
#include "templates/tracing/letter_kit/writing_handler.h"
#include "templates/tracing/numbers/common_util.h"

namespace tracing {

COMPONENT(Button_Tracing);
COMPONENT(InputsHandler);

/// Calls the receiver's function that is named `message`. The function needn't have a parameter for `argument`.
static void Send(Object& receiver, const std::string& message, Ref<Object> argument)
{
    if (!receiver.Send(message, argument))
        LogError("{} has no receiver on {}", message, receiver.NameText());
}

void Button_Tracing::ShowIcon(Picture icon)
{
    if (!icon._file.Text().empty())
        Get<Sprite>()->SetPicture(icon);
}

void Button_Tracing::Press()
{
    isBegan = true;
    ShowIcon(hoverIcon);
    CommonUtil::PlayOneShotClipAt(clickReleaseSFx, 1);
}

void Button_Tracing::Cancel()
{
    isBegan = false;
    ShowIcon(normalIcon);
}

void Button_Tracing::Release(Object& receiver)
{
    isBegan = false;
    if (resetIconOnRelease)
        ShowIcon(normalIcon);
    if (message.empty())
        return Log("empty message on <i>{}</i>click", Owner().NameText());
    Send(receiver, message, messageObject ? messageObject.Get() : &Owner());
}

void InputsHandler::OnStart()
{
    if (!cam)
        cam = Camera::Main();
    if (!eventOb)
        eventOb = &cam->Owner();
    if (buttons.empty())
        for (Object* button : AllTagged("UIButton"))
            buttons.push_back(button);
    if (!Get<Events>())
        Owner().Add<Events>();
}

void InputsHandler::OnFrame()
{
    if (Input::WentDown(Key::Escape) && !escapeEventName.empty())
        Send(*eventOb, escapeEventName, &Owner());
    const PointerState& pointer = Input::Pointer();
    if (pointer._wentDown || pointer._isDown) {
        const Collider* touched = Physics::At(Flat(cam->ToWorld(Deep(pointer._position))));
        ScreenClickHandle(touched ? &touched->Owner() : nullptr, pointer._wentDown);
    }
    if (pointer._wentUp)
        ScreenClickEndedHandle();
}

void InputsHandler::ScreenClickHandle(const Object* touched, bool isBegan)
{
    const auto isTouched = [touched](const Object& one) { return touched && touched->NameText() == one.NameText(); };
    if (lastClickedBtn && !isBegan && !isTouched(lastClickedBtn->Owner())) {
        lastClickedBtn->Cancel();
        lastClickedBtn = nullptr;
    }
    for (const Ref<Object>& listed : buttons) {
        Button_Tracing* button = listed ? listed->Get<Button_Tracing>() : nullptr;
        if (button && !button->isBegan && isTouched(*listed)) {
            lastClickedBtn = button;
            button->Press();
        }
    }
}

void InputsHandler::ScreenClickEndedHandle()
{
    if (lastClickedBtn)
        lastClickedBtn->Release(*eventOb);
    lastClickedBtn = nullptr;
}

}
