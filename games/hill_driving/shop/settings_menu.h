#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class InputField;
class Slider;
class Text;
class Toggle;
}

namespace hill_driving {

/// A code for testing the game. Typing it into the settings adds coins, and unlocks roads and cars.
struct Cheat {
    std::string _code;
    int _coins = 0;
    // The code unlocks the roads from _firstRoad to _lastRoad, and the cars in the same way.
    int _firstRoad = 0, _lastRoad = -1;
    int _firstCar = 0, _lastCar = -1;
    DESCRIBE_RECORD(Cheat, _code, _coins, _firstRoad, _lastRoad, _firstCar, _lastCar)
};

/// The game's settings: how loud it is, and what it shows.
class SettingsMenu final : public Component {
public:
    void SetEngineVolume(float volume);
    void SetMusicVolume(float volume);
    void SetShowDistance();
    void SetCoinAudio();
    void SetResolution(int index);
    void SetQualityLevel(int level);
    void EnterCheat();

private:
    void OnEnable() override;
    void ShowLabels();

    Needed<Slider> engineVolume, musicVolume;
    Needed<Toggle> showDistance, coinAudio;
    Ref<Text> currentResolution, currentQuality;
    Ref<InputField> cheatBox;
    bool activateCheats = false;
    std::vector<Cheat> _cheats;

    DESCRIBE(SettingsMenu, Component, engineVolume, musicVolume, showDistance, coinAudio, currentResolution,
             currentQuality, cheatBox, activateCheats, _cheats, SetEngineVolume, SetMusicVolume, SetShowDistance,
             SetCoinAudio, SetResolution, SetQualityLevel, EnterCheat)
};

}
