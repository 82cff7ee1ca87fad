#include "ot_game_controller.h"
#include "games/host/game_adapter.h"
#include "games/host/store/game_store.h"

namespace OneTapSoccer {

COMPONENT(OTGameController);

constexpr std::string_view OT_BEST_SCORE = "OTBestScore";

void OTGameController::OnStart()
{
    GameAudio().PlayEffect(startWistle);
    ShowCounts();
}

void OTGameController::ShowCounts()
{
    hudPlayerGoals->SetValue(playerGoals);
    hudPlayerAvailableBalls->SetValue(playerCurrentBalls);
}

void OTGameController::CountKick()
{
    --playerCurrentBalls;
    hudTapToShootHelper->Owner().Hide();
    ShowCounts();
}

void OTGameController::CountGoal(Point onScreen)
{
    BaseGameBehaviour::KeepResult(++playerGoals);
    hudPlayerGoals->FlyFrom(onScreen);
    if (const int earned = playerGoalStreak++; earned > 0) {
        playerCurrentBalls += earned;
        hudPlayerAvailableBalls->FlyFrom(onScreen);
        Log("Received {} additional balls.", earned);
    }
    ShowCounts();
}

void OTGameController::NextAttempt()
{
    gameIsFinished = playerCurrentBalls < 1;
    if (gameIsFinished)
        return void(Start(gameOver()));
    createPole();
    hudTapToShootHelper->Owner().SetShown(playerGoals == 0);
}

void OTGameController::createPole()
{
    const auto whole = [](int least, int most) { return float(Random::Whole(least, most + 1)); };
    const size_t kind = playerGoals < 5 ? 0 : playerGoals < 10 ? 1 : 2;
    const Point places[] = {
        {whole(0, 2), whole(-1, 2)}, {Random::Number(-2, 1.5f), whole(0, 3)}, {Random::Number(-2.5f, 1), whole(-1, 3)}};
    if (_pole)
        _pole->Destroy();
    _pole = &CopyTo(*availablePoles.at(kind), &Owner(), places[kind]);
    _pole->_name = "Pole";
}

Routine OTGameController::gameOver()
{
    GameStore::Raise(OT_BEST_SCORE, playerGoals);
    co_await Seconds(1);
    GameAudio().PlayPrimarySFXSound(endWistle);
    Owner().GetAbove<GameAdapter>()->ShowHighScore(GameStore::GetInt(OT_BEST_SCORE), playerGoals);
}

}
