#include "menu_controller.h"
#include "engine/scene/numbers.h"
#include "games/host/store/waits.h"
#include "games/kit/meters.h"
#include "handle_finger_soccer_behavior.h"
#include "rules/stored.h"
#include "shell/language/localized_text.h"
#include <algorithm>
#include <fmt/format.h>

namespace FingerSoccer {

COMPONENT(MenuController);
COMPONENT(MoneyController);
COMPONENT(FreeCoinController);

// ---- modes ----

constexpr struct {
    const char* _button;
    int _gameMode, _isTournament, _isPenalty;
} Modes[] = {{"gameMode_1", 0, 0, 0}, {"gameMode_2", 1, 0, 0}, {"gameMode_3", 0, 1, 0}, {"gameMode_4", 0, 0, 1}};

void MenuController::OnStart() { RestFor(1); }
void MenuController::OnFrame() { playerMoney->SetNumber(GameStore::GetInt(Stored::Money)); }

Routine MenuController::Answer(Name button)
{
    const auto mode = std::ranges::find_if(Modes, [&](const auto& each) { return button == each._button; });
    if (mode != std::end(Modes)) {
        GameStore::Set(Stored::GameMode, mode->_gameMode);
        GameStore::Set(Stored::IsTournament, mode->_isTournament);
        GameStore::Set(Stored::IsPenalty, mode->_isPenalty);
    }
    co_await Seconds(1);

    if (mode != std::end(Modes))
        mode->_isTournament ? Soccer().LoadTournament() : Soccer().LoadSetupPanel();
    else if (button == "Status_2")
        Soccer().LoadCoinScreen();
    else if (button == "Btn-01")
        Soccer().OnClickSetting();
    else if (button == "Btn-02")
        Soccer().LoadSplash();
    else if (button == "Btn-03")
        Soccer().CloseGame();
}

// ---- coins ----

constexpr struct {
    const char* _button;
    int _coins;
} Packs[] = {{"coinPack_1", 200}, {"coinPack_2", 500}, {"coinPack_3", 2500}};

void MoneyController::OnFrame() { playerMoney->SetNumber(GameStore::GetInt(Stored::Money)); }

Routine MoneyController::Answer(Name button)
{
    if (button == "Btn-Back") {
        co_await Seconds(1);
        Soccer().LoadModeSelection();
        co_return;
    }
    for (const auto& pack : Packs)
        if (button == pack._button) {
            GameStore::Add(Stored::Money, pack._coins);
            GameAudio().PlayPrimarySFXSound(coinsCheckout);
            Burst("Coins", *Find(pack._button), 2);
        }
    co_await Seconds(1.5f);
}

void FreeCoinController::OnCreate()
{
    constexpr int Hour = 3600, BaseTime = 8 * Hour;
    label->SetText(fmt::format("{} {} {} {}", prizeAmount, Localized("KEY_SOCCER_COINS_EVERY"), prizeTimeInterval,
                               Localized("KEY_SOCCER_HOURS")));
    const int timestamp = ToWhole(Time::Utc() - BaseTime);
    const int wait = prizeTimeInterval * Hour;
    if (GameStore::Has(Stored::LastGift) &&
        Waits::SecondsLeft(timestamp, int64_t(GameStore::GetInt(Stored::LastGift)) + wait, wait))
        return Hide();
    GameStore::Set(Stored::LastGift, timestamp);
}

void FreeCoinController::Collect()
{
    GameStore::Add(Stored::Money, prizeAmount);
    AudioController::Current().PlayCoinCollected();
    Burst("Coins", Owner(), 2);
    Hide();
}

}
