// How the child steers the figure, and how the tutorial teaches this.
#include "engine/draw/camera.h"
#include "engine/ui/input.h"
#include "games/coin_frenzy/game_controller.h"
#include "games/host/screens/game_headers.h"
#include "games/host/screens/settings_popup.h"
#include "shell/screens/ui_manager.h"

namespace CoinFrenzyGame {

void CFGGameController::SetControlMode(UserControlMode mode)
{
    using namespace GameConstants;
    const bool isTouch = mode == UserControlMode::Touch;
    _userControlMode = mode;
    _joyStick->SetShown(!isTouch);
    GameStore::Set(KeyOfGame(TOUCH_STATUS), int(isTouch)); // the settings show what is stored
    GameStore::Set(KeyOfGame(JOYSTICK_STATUS), int(!isTouch));
    if (!playerObject)
        return;
    targetPosition = isTouch ? playerObject->Owner().Position() : Point3{};
    playerObject->SetTargetPosition(gameAreaLimits, targetPosition, mode);
}

void CFGGameController::OnClickSetting()
{
    if (isGameQuitted || UIManager::IsShowingUI<SettingsPopup>())
        return;
    Pause(false);
    const auto back = [this] {
        Unpause();
        UIManager::DestroyUI<SettingsPopup>();
    };
    const auto steerBy = [this](UserControlMode mode) { return While(this, [this, mode] { SetControlMode(mode); }); };
    UIManager::LoadUI<SettingsPopup>(true).Show(
        While(this, back), steerBy(UserControlMode::Joystick), [] {}, steerBy(UserControlMode::Touch), true, true,
        false, true);
}

void CFGGameController::Steer()
{
    if (_userControlMode == UserControlMode::Joystick)
        targetPosition = {_joyStick->Across(), 0, _joyStick->Upright()};
    else if (!IsPause)
        FollowKeysOrFinger();
    playerObject->SetTargetPosition(gameAreaLimits, targetPosition, _userControlMode);
}

void CFGGameController::FollowKeysOrFinger()
{
    const PointerState& finger = Input::Pointer();
    const Point keys = Input::RawStick();
    const Point3 place = playerObject->Owner().Position();
    if (keys._x != 0)
        targetPosition._x = place._x + 0.2f * keys._x;
    if (keys._y != 0)
        targetPosition._z = place._z + 0.2f * keys._y;
    if (keys == Point{} && finger._isDown && !Input::IsOverUi()) {
        const Ray ray = Camera::Main()->Through(finger._position);
        targetPosition = ray.At(-ray._from._y / ray._direction._y);
        targetPosition._y = 0;
    }
}

/// The tutorial. It lasts until the figure has moved for long enough; nothing else appears meanwhile.
Routine CFGGameController::Teach()
{
    constexpr std::string_view DoneKey = "CF_TUTORIAL_STATUS";
    constexpr float FirstStep = 150 / 60.f, SecondStep = 350 / 60.f; // seconds of movement
    constexpr Colour SkyDeep{0.23f, 0.56f, 0.75f};
    if (!Utilities::GetIntPrefData(DoneKey))
        co_return;

    const Ref<SkipTutorial> skip = &UIManager::LoadUI<SkipTutorial>(true);
    skip->Show([] { UIManager::DestroyUI<SkipTutorial>(); }, SkyDeep);
    _hintObject->Show();
    const Point hint = _hintObject->Anchored();
    for (float moved = 0; skip && moved <= (_userControlMode == UserControlMode::Touch ? SecondStep : FirstStep);) {
        if (moved > FirstStep)
            _hintObject->SetAnchored(hint * Point{4, 3});
        const Point3 before = playerObject ? playerObject->Owner().Position() : Point3{};
        co_await NextFrame();
        if (playerObject && playerObject->Owner().Position() != before)
            moved += Time::Frame();
    }
    UIManager::DestroyUI<SkipTutorial>();
    co_await Seconds(_tutorialDelayTime);
    _hintObject->Hide();
    GameStore::Set(DoneKey, 1);
}

}
