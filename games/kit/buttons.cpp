#include "games/kit/buttons.h"
#include "engine/ui/control.h"
#include "engine/ui/finger_way.h"
#include "games/host/game_adapter.h"
#include "games/host/screens/settings_popup.h"
#include "games/host/ui_controller.h"
#include <utility>

COMPONENT(HostButtons);
COMPONENT(StopsTime);
COMPONENT(SoundSwitch);
COMPONENT(SlidingThumb);

void HostButtons::Back()
{
    if (BaseGameBehaviour* game = BaseGameBehaviour::Running())
        game->OnClickQuit();
}

void HostButtons::Gear()
{
    if (BaseGameBehaviour* game = BaseGameBehaviour::Running())
        game->OnClickSetting();
}

void HostButtons::Leave()
{
    if (auto adapter = FirstInScene<GameAdapter>())
        adapter->CloseGame();
    else if (BaseGameBehaviour* game = BaseGameBehaviour::Running())
        game->GameQuit();
}

void HostButtons::Restart()
{
    if (auto adapter = FirstInScene<GameAdapter>())
        return adapter->StartAgain();
    UIController::_uiController->OnQuitFunctions();
    MiniGameHandler::instance()->RestartLevel();
}

void StopsTime::OnEnable() { _scale = std::exchange(Time::Scale, 0); }

void StopsTime::OnDisable()
{
    if (Time::Scale == 0) // else the game has ended, and the host has reset the time
        Time::Scale = _scale;
}

void SoundSwitch::OnEnable()
{
    const auto key = _music ? GameConstants::AUDIO_MUSIC_STATUS : GameConstants::AUDIO_SFX_STATUS;
    Get<CustomToggle>()->SetStatus(Utilities::GetIntPrefData(key));
}

void SoundSwitch::OnPress()
{
    const bool isOn = Get<CustomToggle>()->IsOn();
    _music ? GameAudio().ToggleMusic(isOn) : GameAudio().ToggleSFX(isOn);
}

SlidingThumb* SlidingThumb::HeldBy(int finger) const
{
    const Object& pad = *Owner().Parent();
    for (size_t i = 0; i < pad.ChildCount(); ++i)
        if (auto button = pad.Child(i).Get<SlidingThumb>(); button && button->_finger == finger)
            return button;
    return nullptr;
}

void SlidingThumb::LetGo(const PointerEvent& event)
{
    _finger.reset();
    Get<Control>()->HearUp(event);
}

void SlidingThumb::HearDown(const PointerEvent& event)
{
    _finger = event._id;
    KeepFinger();
}

/// Called for the button on which the thumb came down, which may not be the one that it holds now.
void SlidingThumb::HearUp(const PointerEvent& event)
{
    if (SlidingThumb* held = HeldBy(event._id))
        held->LetGo(event);
}

void SlidingThumb::HearEnter(const PointerEvent& event)
{
    SlidingThumb* left = HeldBy(event._id);
    if (!left || left == this)
        return;
    left->LetGo(event);
    _finger = event._id;
    Get<Control>()->HearDown(event);
}
