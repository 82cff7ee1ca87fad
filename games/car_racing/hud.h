#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/text/text.h"
#include "engine/ui/slider.h"
#include "games/host/store/game_constants.h"

namespace CarGame {

class GaugeScript final : public Component {
public:
    void SetGauge(float value, float maximum) { _fill->Set(Clamp(value / maximum, 0, 1)); }

private:
    Needed<Slider> _fill;

    DESCRIBE(GaugeScript, Component, _fill)
};

/// A panel with the result of a race. The game doesn't use it, because a race ends with the popups that all games
/// share. The class is kept because the schools' data files may name it.
class UI_LevelCompleteScript final : public Component {
public:
    void SetMessage(std::string_view text) { MessageLabel->SetText(text); }

    Needed<Object> trophy;
    Needed<Text> MessageLabel;

    DESCRIBE(UI_LevelCompleteScript, Component, trophy, MessageLabel)
};

/// Shows the countdown, the lap, the place in the race and the gauges, and has the buttons beside them.
class HUD_Manager final : public Component {
public:
    bool HasCountDown() const { return _countDownUI && _countDownUI->IsOn(); }
    Routine StartRaceCountDown(Action onComplete);
    void SetLapCounterUI(int lap, int total);
    void SetRacePositionUI(int position, int cars);
    void ShowLevelCompleteUI(bool isWin, std::string_view message);

    void OnPressTrackSelect(); // goes back to the menu of cars and tracks
    void OnPressChangeControls();

    Needed<GaugeScript> healthGaugeUI, boostGaugeUI;

private:
    Ref<Object> _countDownUI;
    Needed<Text> _countDownLabel, _lapCounterLabel, _racePositionLabel;
    Ref<UI_LevelCompleteScript> _levelCompleteUI;
    Clip _countDownUIBeep1, _countDownUIBeep2;

    DESCRIBE(HUD_Manager, Component, healthGaugeUI, boostGaugeUI, _countDownUI, _countDownLabel, _lapCounterLabel,
             _racePositionLabel, _levelCompleteUI, _countDownUIBeep1, _countDownUIBeep2, OnPressTrackSelect,
             OnPressChangeControls)
};

}
