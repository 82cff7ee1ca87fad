#include "games/car_racing/hud.h"
#include "engine/motion/tween.h"
#include "games/car_racing/game_manager.h"
#include "games/host/base_game_behaviour.h"

namespace CarGame {

COMPONENT(GaugeScript);
COMPONENT(UI_LevelCompleteScript);
COMPONENT(HUD_Manager);

static std::string OutOf(int part, int all) { return std::to_string(part) + "/" + std::to_string(all); }

Routine HUD_Manager::StartRaceCountDown(Action onComplete)
{
    for (int number = 3; number > 0; --number) {
        _countDownLabel->SetNumber(number);
        Tween::Punch(*_countDownUI, 0.2f);
        AudioController::Current().PlayClip(_countDownUIBeep1);
        co_await Seconds(1);
    }
    AudioController::Current().PlayClip(_countDownUIBeep2);
    for (int blink = 0; blink < 5; ++blink) {
        _countDownLabel->SetText(blink % 2 == 0 ? "KEY_RACE_GO" : "");
        co_await Seconds(0.1f);
    }
    _countDownUI->Hide();
    onComplete();
}

void HUD_Manager::SetLapCounterUI(int lap, int total) { _lapCounterLabel->SetText(OutOf(lap, total)); }
void HUD_Manager::SetRacePositionUI(int position, int cars) { _racePositionLabel->SetText(OutOf(position, cars)); }

void HUD_Manager::ShowLevelCompleteUI(bool isWin, std::string_view message)
{
    if (!_levelCompleteUI)
        return Log("You are trying to Show the level Complete UI But is does not exist, or has not been set");
    _levelCompleteUI->Show();
    _levelCompleteUI->SetMessage(message);
    _levelCompleteUI->trophy->SetShown(isWin);
}

void HUD_Manager::OnPressTrackSelect() { MiniGameHandler::instance()->RestartLevel(); }
void HUD_Manager::OnPressChangeControls() { GameManager::instance()->Get<InputManager>()->ToggleMobileControls(); }

}
