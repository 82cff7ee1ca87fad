#include "handle_billiard_golf_behavior.h"
#include "games/kit/score_manager.h"

namespace BilliardGolf {

COMPONENT(HandleBilliardGolfBehavior);

using GameKit::ScoreManager;

void HandleBilliardGolfBehavior::OnStart()
{
    GameAdapter::OnStart();
    ScoreManager::instance()->ScoreUpdated.Add(this, [this](int) { ShowScore(); });
}

GameResult HandleBilliardGolfBehavior::Result() const { return {ScoreManager::instance()->HighScore()}; }
int HandleBilliardGolfBehavior::HeaderScore() const { return ScoreManager::instance()->Score(); }

}
