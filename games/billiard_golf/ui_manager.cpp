#include "ui_manager.h"
#include "engine/draw/camera.h"
#include "game_manager.h"
#include "games/host/game_adapter.h"
#include "games/host/guide/guide.h"
#include "games/kit/meters.h"
#include "games/kit/score_manager.h"
#include "player_controller.h"

namespace BilliardGolf {

COMPONENT(BilliardGolf_UIManager);
COMPONENT(HighScoreUI);

using GameKit::ScoreManager;

static BilliardGolf_GameManager& Game() { return *BilliardGolf_GameManager::Instance; }

void BilliardGolf_UIManager::OnStart()
{
    Game().e_GameFinished.Add(this, [this](bool win) {
        if (!win)
            After(0.8f, [this] { ShowGameOverUI(); }); // the child sees where the ball has gone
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
    const PlayerController* ball = Game().Ball();
    _hint->SetShown(ball && ball->CanShoot() && (ScoreManager::instance()->HighScore() == 0 || HasStopped()));
    if (_hint->IsShown())
        _hint->SetWorldPosition(Camera::Main()->ToScreen(ball->Owner().WorldPosition()) * Point3{1, 1, 0});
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
