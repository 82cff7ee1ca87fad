#include "games/host/game_adapter.h"
#include "games/host/screens/game_headers.h"
#include "games/host/screens/game_popups.h"
#include "games/host/splash_menu_manager.h"
#include "shell/screens/ui_manager.h"

// ---- headers ----

void GameAdapter::OnStart()
{
    if (Object* camera = FindObject(GameConstants::HOST_MAIN_CAMERA))
        camera->Hide();
    if (!IsRestart()) {
        LoadSplashHeader();
        if (!FirstInScene<SplashMenuManager>()) // SplashMenuManager says the title itself
            After(0.2f, [] { AudioController::Current().PlayTitle(); });
    }
    StopWatchWidget();
}

void GameAdapter::LoadSplashHeader()
{
    UIManager::DestroyUI<GameHeader>();
    gamePlayHeader = nullptr;
    UIManager::LoadUI<SplashHeader>().Populate(GameConstants::PLAYER_NAME, "",
                                               std::to_string(InputParameters()._coinsCollected),
                                               While(this, [this] { OnClickQuit(); }));
}

void GameAdapter::SwitchHud()
{
    if (gamePlayHeader || isGameQuitted)
        return;
    UIManager::DestroyUI<SplashHeader>();
    gamePlayHeader = &UIManager::LoadUI<GameHeader>(true);
    gamePlayHeader->Populate("", std::to_string(HeaderScore()), While(this, [this] { OnClickQuit(); }),
                             While(this, [this] { OnClickSetting(); }));
    gamePlayHeader->SetScorePicture(_scorePicture);
}

void GameAdapter::ShowScore()
{
    Keep();
    if (gamePlayHeader)
        gamePlayHeader->SetScore(HeaderScore());
}

// ---- after a round ----

AfterRound GameAdapter::EndRound(ResultPopup& popup, AfterRound buttons)
{
    Keep();
    Time::Scale = 0;
    popup.SetScorePicture(_scorePicture);
    const auto closing = [this, popup = Ref<ResultPopup>(&popup)](Action then) -> Action {
        return While(this, [popup, then] {
            Time::Scale = 1;
            popup->DestroyGameObject();
            then();
        });
    };
    const Action close = buttons._close ? buttons._close : Action([this] { CloseGame(); });
    const Action again = buttons._again ? buttons._again : Action([this] { StartAgain(); });
    return {closing(close), closing(again), closing(buttons._next ? buttons._next : again)};
}

void GameAdapter::ShowLevelComplete(int stars, AfterRound buttons)
{
    if (isGameQuitted)
        return;
    auto& popup = UIManager::LoadUI<LevelCompletePopup>(true);
    const auto [close, again, next] = EndRound(popup, std::move(buttons));
    popup.Show(Result()._coins, close, again, next);
    popup.PopulateStar(stars);
    AudioController::Current().PlayVictoryMsg();
}

void GameAdapter::ShowLastLevelComplete(AfterRound buttons)
{
    if (isGameQuitted)
        return;
    auto& popup = UIManager::LoadUI<CustomPopup>(true);
    const auto [close, again, next] = EndRound(popup, std::move(buttons));
    popup.Show({._showsScore = true, ._score = Result()._coins}, close, again, next);
    AudioController::Current().PlayVictoryMsg();
}

void GameAdapter::ShowGameOver(int score, AfterRound buttons, std::string_view message)
{
    if (isGameQuitted)
        return;
    auto& popup = UIManager::LoadUI<GameOverPopup>(true);
    const AfterRound answers = EndRound(popup, std::move(buttons));
    popup.Show(score, answers._close, answers._again, message);
}

void GameAdapter::ShowHighScore(int best, int score, AfterRound buttons)
{
    if (isGameQuitted)
        return;
    auto& popup = UIManager::LoadUI<HighScorePopup>(true);
    const AfterRound answers = EndRound(popup, std::move(buttons));
    popup.Populate(best, score, answers._close, answers._again);
}

// ---- leaving ----

void GameAdapter::Keep() const
{
    const GameResult result = Result();
    KeepResult(result._coins, result._level);
}

void GameAdapter::OnClickQuit()
{
    const bool isSplash = UIManager::IsShowingUI<SplashHeader>();
    AskToQuit([this, isSplash] { isSplash ? LeaveFromSplash() : LeaveFromPlay(); });
}

void GameAdapter::CloseGame()
{
    const GameResult result = Result();
    ClearAway();
    GameFinish(result._coins, result._level);
}

void GameAdapter::StartAgain()
{
    Keep();
    ClearAway();
    MiniGameHandler::instance()->RestartLevel();
}

void GameAdapter::StopGameTimeUp()
{
    Keep();
    BaseGameBehaviour::StopGameTimeUp();
}
