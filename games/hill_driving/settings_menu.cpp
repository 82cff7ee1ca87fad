#include "games/hill_driving/settings_menu.h"
#include "engine/text/text.h"
#include "engine/ui/input_field.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "games/hill_driving/stored.h"
#include "games/host/mini_game_audio_manager.h"

namespace hill_driving {

COMPONENT(SettingsMenu);

struct Label {
    int _stored;
    const char* _text;
};
static constexpr Label Resolutions[] = {{0, "500"}, {1, "720P"}, {2, "1080P"}};
static constexpr Label Qualities[] = {{0, "Low"}, {3, "Medium"}, {5, "High"}};

/// Another value leaves the text as it is.
template <size_t Count>
static void ShowLabel(const Ref<Text>& text, const Label (&labels)[Count], int stored)
{
    for (const Label& label : labels)
        if (text && label._stored == stored)
            text->SetText(label._text);
}

void SettingsMenu::ShowLabels()
{
    ShowLabel(currentResolution, Resolutions, Settings::GetInt("Resolution"));
    ShowLabel(currentQuality, Qualities, Settings::GetInt("Quality"));
}

void SettingsMenu::OnEnable()
{
    showDistance->SetSilently(Stored::Is(Stored::ShowDistance));
    coinAudio->SetSilently(Stored::Is(Stored::CoinAudio));
    engineVolume->SetSilently(Settings::GetFloat(Stored::EngineVolume));
    musicVolume->SetSilently(Settings::GetFloat(Stored::MusicVolume));
    ShowLabels();
}

void SettingsMenu::SetEngineVolume(float volume) { Settings::Set(Stored::EngineVolume, volume); }

void SettingsMenu::SetMusicVolume(float volume)
{
    Settings::Set(Stored::MusicVolume, volume);
    if (MiniGameAudioManager* audio = MiniGameAudioManager::instance())
        audio->SetBGMusicVolume(volume);
}

void SettingsMenu::SetShowDistance() { Settings::Set(Stored::ShowDistance, showDistance->Value() ? Stored::Yes : 0); }
void SettingsMenu::SetCoinAudio() { Settings::Set(Stored::CoinAudio, coinAudio->Value() ? Stored::Yes : 0); }

void SettingsMenu::SetResolution(int index)
{
    Settings::Set("Resolution", index);
    ShowLabels();
}

void SettingsMenu::SetQualityLevel(int level)
{
    Settings::Set("Quality", level);
    ShowLabels();
}

void SettingsMenu::EnterCheat()
{
    if (!activateCheats)
        return;
    for (const Cheat& cheat : _cheats) {
        if (cheat._code != cheatBox->Value())
            continue;
        Settings::Set(Stored::Coins, Settings::GetInt(Stored::Coins) + cheat._coins);
        for (int road = cheat._firstRoad; road <= cheat._lastRoad; ++road)
            Settings::Set(Stored::Numbered(Stored::Level, road), Stored::Yes);
        for (int car = cheat._firstCar; car <= cheat._lastCar; ++car)
            Settings::Set(Stored::Numbered(Stored::Car, car), Stored::Yes);
    }
}

}
