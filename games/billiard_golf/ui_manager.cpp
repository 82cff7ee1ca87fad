#include "ui_manager.h"
#include "engine/draw/camera.h"
#include "game_manager.h"
#include "games/host/game_adapter.h"
#include "games/host/guide/guide.h"
#include "games/kit/meters.h"
#include "games/kit/score_manager.h"
#include "player_controller.h"
#include <algorithm>
#include <cmath>

namespace BilliardGolf {

COMPONENT(BilliardGolf_UIManager);
COMPONENT(HighScoreUI);

using GameKit::ScoreManager;

static BilliardGolf_GameManager& Game() { return *BilliardGolf_GameManager::Instance; }

void BilliardGolf_UIManager::OnStart()
{
    Game().e_GameFinished.Add(this, [this](bool win) {
        if (!win)
            After(0.8f, [this] { ShowGameOverUI(); }); // first the child should see where the ball has gone
    });
    ScoreManager::instance()->ScoreUpdated.Add(this, [this](int holes) {
        if (score)
            score->SetNumber(holes);
    });
}

void BilliardGolf_UIManager::PlayGame()
{
    menuUI->Hide();
    playUI->Show();
    BilliardBehavior->SwitchHud();
    Game().PlayGame();
}

void BilliardGolf_UIManager::OnFrame()
{
    constexpr float Rim = 100;
    const PlayerController* ball = Game().Ball();
    const ScoreManager& courses = *ScoreManager::instance();
    _hint->Owner().SetShown(ball && ball->CanShoot() && (HasStoppedAt(courses.Score()) || courses.HighScore() == 0));
    if (!_hint->Owner().IsShown())
        return;
    const Shot shot = Game().WinningShot();
    const Point pull = DirectionOf(shot.degrees) * (std::sqrt(shot.power) * ball->FullDrag());
    Point from = Camera::Main()->ToScreen(ball->Owner().WorldPosition()).Flat();
    from._x = std::max(from._x, pull._x + Rim); // keeps the hand on the screen; the child can begin to pull anywhere
    _hint->Lead(from, from - pull);
}

void BilliardGolf_UIManager::ShowGameOverUI()
{
    AudioController::Current().PlayGameOver();
    BilliardBehavior->ShowGameOver(ScoreManager::instance()->Score(), {._again = [this] { RestartGame(); }});
}

void BilliardGolf_UIManager::RestartGame()
{
    if (gameOverPanel)
        gameOverPanel->Hide();
    Game().RestartGame(0);
}

void HighScoreUI::OnStart()
{
    const auto show = [this](int best) { Get<Tally>()->SetValue(best); };
    show(ScoreManager::instance()->HighScore());
    ScoreManager::instance()->HighscoreUpdated.Add(this, show);
}

}
