#include "games/make_ten/screen/counters.h"
#include "engine/text/text.h"
#include "games/host/base_game_behaviour.h"
#include "games/host/store/game_constants.h"
#include "games/host/store/game_store.h"

namespace make_ten {

COMPONENT(ScoreCounter);
COMPONENT(TopScoreCounter);
COMPONENT(CoinsCounter);

void ScoreCounter::OnStart()
{
    UserProgress::Current().ProgressUpdate.Add(this, [this] { FollowCurrentGame(); });
    FollowCurrentGame();
}

void ScoreCounter::FollowCurrentGame()
{
    UserProgress& progress = UserProgress::Current();
    const UserProgress::GameState state = progress.GetGameState(progress.CurrentGameId());
    if (state == currentGameState || !state)
        return;
    if (currentGameState)
        currentGameState->StateUpdate.Remove(_listening);
    currentGameState = state;
    _listening = state->StateUpdate.Add(this, [this] { Publish(*currentGameState); });
    Publish(*state);
}

void ScoreCounter::Publish(const GameStateMake10& state)
{
    label->SetNumber(state.score);
    MTPConstant::score = state.score;
    BaseGameBehaviour::KeepResult(state.score); // at once, as the child may leave and finish the game another day
}

void TopScoreCounter::Publish(const GameStateMake10& state)
{
    label->SetNumber(state.topScore);
    GameStore::Set(GameConstants::KeyOfGame(GameConstants::HIGHSCORE), state.topScore);
}

void CoinsCounter::OnStart()
{
    UserProgress::Current().ProgressUpdate.Add(this, [this] { Update(); });
    Update();
}

void CoinsCounter::Update() { label->SetNumber(UserProgress::Current().Coins()); }

}
