#pragma once
#include "games/hexa_puzzle/singleton.h"
#include "games/host/sound/audio_controller.h"

namespace hexa_puzzle {

enum class Switch : uint8_t { Sound, Music, Vibration, Notification };
DESCRIBE_ENUM(Switch, Sound, Music, Vibration, Notification)

/// Stores the game's own four switches. What the child hears also depends on the switches for sound and music that all
/// games share.
class ProfileManager final : public Singleton<ProfileManager> {
public:
    static bool IsEnabled(Switch which);
    void Toggle(Switch which);

    Event<Switch> Changed;

private:
    DESCRIBE(ProfileManager, Singleton<ProfileManager>)
};

class CurrencyManager final : public Singleton<CurrencyManager> {
public:
    static int Balance();
    void AddGems(int amount);
    [[nodiscard]] bool DeductGems(int amount);

    Event<int> OnCurrencyUpdated;

private:
    void SetBalance(int balance);

    DESCRIBE(CurrencyManager, Singleton<CurrencyManager>)
};

class AudioController final : public ::AudioController {
public:
    static void Play(Clip AudioController::* sound);
    static void PlayLineBreak(int lines);

    Clip addGemsSound, addScoreSoundChord, addGemsSoundChord, blockPickSound, blockPlaceSound, blockResetSound;
    Clip lineBreakSound1, lineBreakSound2, lineBreakSound3, lineBreakSound4;

private:
    DESCRIBE(AudioController, ::AudioController, addGemsSound, addScoreSoundChord, addGemsSoundChord, blockPickSound,
             blockPlaceSound, blockResetSound, lineBreakSound1, lineBreakSound2, lineBreakSound3, lineBreakSound4)
};

namespace UIFeedback {

enum Vibration { Light = 20, Medium = 40, Heavy = 80 }; // milliseconds
void Vibrate(Vibration strength);
void PlayShapeEffect(Clip AudioController::* sound);

}

/// Ignores taps for a moment after each one, so that a double tap counts once.
class InputManager final : public Singleton<InputManager> {
public:
    bool canInput(float delay = 0.25f, bool lock = true);
    void DisableTouchForDelay(float delay);

private:
    void OnFrame() override;
    void OnDisable() override;
    float _closedFor = 0;

    DESCRIBE(InputManager, Singleton<InputManager>)
};

/// Every button of the game calls this function first when the child taps the button. Returns false if the last tap was
/// only a moment ago. The button must then do nothing. Otherwise, lets the device vibrate briefly, and returns true.
[[nodiscard]] bool TakePress();

}
