#include "games/hill_driving/shop/settings_menu.h"
#include "engine/text/text.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "engine/ui/typing/input_field.h"
#include "games/hill_driving/shop/stored.h"
#include "games/host/sound/mini_game_audio_manager.h"

namespace hill_driving {

COMPONENT(SettingsMenu);

struct Label {
    int _stored;
    const char* _text;
};
static constexpr Label Resolutions[] = {{0, "500"}, {1, "720P"}, {2, "1080P"}};
static constexpr Label Qualities[] = {{0, "Low"}, {3, "Medium"}, {5, "High"}};

/// Shows the label for a stored value. Any other value leaves the text as it is.
template <size_t Count>
static void ShowLabel(const Ref<Text>& text, const Label (&labels)[Count], int stored)
{
    for (const Label& label : labels)
        if (text && label._stored == stored)
            text->SetText(label._text);
}

void SettingsMenu::ShowLabels()
{
    ShowLabel(currentResolution, Resolutions, GameStore::GetInt("Resolution"));
    ShowLabel(currentQuality, Qualities, GameStore::GetInt("Quality"));
}

void SettingsMenu::OnEnable()
{
    showDistance->SetSilently(Stored::Is(Stored::ShowDistance));
    coinAudio->SetSilently(Stored::Is(Stored::CoinAudio));
    engineVolume->SetSilently(GameStore::GetFloat(Stored::EngineVolume));
    musicVolume->SetSilently(GameStore::GetFloat(Stored::MusicVolume));
    ShowLabels();
}

void SettingsMenu::SetEngineVolume(float volume) { GameStore::Set(Stored::EngineVolume, volume); }

void SettingsMenu::SetMusicVolume(float volume)
{
    GameStore::Set(Stored::MusicVolume, volume);
    GameAudio().SetBGMusicVolume(volume);
}

void SettingsMenu::SetShowDistance() { GameStore::Set(Stored::ShowDistance, showDistance->Value() ? Stored::Yes : 0); }
void SettingsMenu::SetCoinAudio() { GameStore::Set(Stored::CoinAudio, coinAudio->Value() ? Stored::Yes : 0); }

void SettingsMenu::SetResolution(int index)
{
    GameStore::Set("Resolution", index);
    ShowLabels();
}

void SettingsMenu::SetQualityLevel(int level)
{
    GameStore::Set("Quality", level);
    ShowLabels();
}

void SettingsMenu::EnterCheat()
{
    if (!activateCheats)
        return;
    for (const Cheat& cheat : _cheats) {
        if (cheat._code != cheatBox->Value())
            continue;
        GameStore::Set(Stored::Coins, GameStore::GetInt(Stored::Coins) + cheat._coins);
        for (int road = cheat._firstRoad; road <= cheat._lastRoad; ++road)
            GameStore::Set(Stored::Numbered(Stored::Level, road), Stored::Yes);
        for (int car = cheat._firstCar; car <= cheat._lastCar; ++car)
            GameStore::Set(Stored::Numbered(Stored::Car, car), Stored::Yes);
    }
}

}
