#include "games/hexa_puzzle/profile.h"
#include "engine/device/device.h"
#include "engine/scene/needed.h"
#include "engine/text/numbers.h"
#include "engine/text/text.h"
#include "engine/ui/input.h"
#include "games/hexa_puzzle/settings.h"
#include <utility>

namespace hexa_puzzle {

// ---- switches; stored as 1 when they are off ----

static std::string_view KeyOf(Switch which)
{
    constexpr std::string_view Keys[] = {"isSoundEnabled", "isMusicEnabled", "isVibrationEnabled",
                                         "isNotificationEnabled"};
    return Keys[size_t(which)];
}

bool ProfileManager::IsEnabled(Switch which) { return GameStore::GetInt(KeyOf(which)) == 0; }

void ProfileManager::Toggle(Switch which)
{
    GameStore::Set(KeyOf(which), IsEnabled(which) ? 1 : 0);
    Changed.Raise(which);
}

// ---- gems ----

int CurrencyManager::Balance() { return GameStore::GetInt("currentBalance", AppSettings::Read().defaultGemsAmount); }

void CurrencyManager::SetBalance(int balance)
{
    GameStore::Set("currentBalance", balance);
    OnCurrencyUpdated.Raise(balance);
}

void CurrencyManager::AddGems(int amount)
{
    if (amount < 1)
        return;
    SetBalance(Balance() + amount);
    AudioController::Play(&AudioController::addGemsSound);
}

bool CurrencyManager::DeductGems(int amount)
{
    if (Balance() < amount)
        return false;
    SetBalance(Balance() - amount);
    return true;
}

class CurrencyDisplay final : public Component {
    void OnCreate() override
    {
        CurrencyManager::Instance().OnCurrencyUpdated.Add(this, [this](int balance) {
            Stop(_climbing);
            if (IsShown())
                _climbing = Start(ClimbTo(balance));
        });
    }
    void OnEnable() override { ShowBalance(CurrencyManager::Balance()); }
    void ShowBalance(int balance) { txtGemsBalance->SetText(Thousands(lastBalance = balance)); }
    Routine ClimbTo(int balance)
    {
        co_await Seconds(0.75f);
        const int step = (balance - lastBalance) / 10;
        for (int i = 0; i < 10; ++i) {
            ShowBalance(lastBalance + step);
            AudioController::Play(&AudioController::addGemsSoundChord);
            co_await Seconds(0.05f);
        }
        ShowBalance(balance);
    }

    Needed<Text> txtGemsBalance;
    int lastBalance = 0;
    Ref<Job> _climbing;

    DESCRIBE(CurrencyDisplay, Component, txtGemsBalance)
};

// ---- sound and vibration ----

void AudioController::Play(Clip AudioController::* sound)
{
    const auto* sounds = dynamic_cast<const AudioController*>(&Current());
    if (sounds && ProfileManager::IsEnabled(Switch::Sound))
        sounds->PlayEffect(sounds->*sound);
}

void AudioController::PlayLineBreak(int lines)
{
    constexpr Clip AudioController::* Sounds[] = {&AudioController::lineBreakSound1, &AudioController::lineBreakSound2,
                                                  &AudioController::lineBreakSound3, &AudioController::lineBreakSound4};
    if (lines > 0)
        Play(Sounds[std::min(lines, 4) - 1]);
}

void UIFeedback::Vibrate(Vibration strength)
{
    if (AppSettings::Read().enableVibrations && ProfileManager::IsEnabled(Switch::Vibration))
        Device::Vibrate(strength);
}

void UIFeedback::PlayShapeEffect(Clip AudioController::* sound)
{
    AudioController::Play(sound);
    Vibrate(Light);
}

class BackgroundMusic final : public Component {
    void OnStart() override
    {
        After(1, [this] { FollowSwitch(); });
        ProfileManager::Instance().Changed.Add(this, [this](Switch which) {
            if (which == Switch::Music)
                FollowSwitch();
        });
    }
    void FollowSwitch()
    {
        if (!ProfileManager::IsEnabled(Switch::Music))
            GameAudio().PauseMusic();
        else if (std::exchange(_hasBegun, true))
            GameAudio().UnpauseMusic();
        else
            GameAudio().PlayMusic(BGMusicMain);
    }

    Clip BGMusicMain;
    bool _hasBegun = false;

    DESCRIBE(BackgroundMusic, Component, BGMusicMain)
};

// ---- the input lock ----

bool InputManager::canInput(float delay, bool lock)
{
    if (_closedFor > 0)
        return false;
    if (lock)
        DisableTouchForDelay(delay);
    return true;
}

void InputManager::DisableTouchForDelay(float delay)
{
    _closedFor = delay;
    Input::SetUiOn(false);
}

void InputManager::OnFrame()
{
    // The lock counts real time: a popup of the host may stop the game's time, and needs the child's taps.
    if (_closedFor > 0 && (_closedFor -= Time::UnscaledFrame()) <= 0)
        Input::SetUiOn(true);
}

void InputManager::OnDisable()
{
    if (std::exchange(_closedFor, 0) > 0)
        Input::SetUiOn(true);
}

bool TakePress()
{
    if (!InputManager::Instance().canInput())
        return false;
    UIFeedback::Vibrate(UIFeedback::Light);
    return true;
}

COMPONENT(ProfileManager);
COMPONENT(CurrencyManager);
COMPONENT(CurrencyDisplay);
COMPONENT(AudioController);
COMPONENT(BackgroundMusic);
COMPONENT(InputManager);

}
