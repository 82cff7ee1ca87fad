#include "games/host/ui_controller.h"
#include "engine/scene/time.h"
#include "engine/ui/input.h"
#include "games/host/splash_menu_manager.h"
#include "games/host/store/game_store.h"
#include "shell/screens/ui_manager.h"

COMPONENT(UIController);

using GameConstants::KeyOfGame;

void UIController::OnCreate()
{
    if (!_uiController)
        _uiController = this;
    BaseGameBehaviour::OnCreate();
}

void UIController::OnStart() { StopWatchWidget(); }

int UIController::GetDifficultyIndex() const { return std::min(int(_difficultyLevel), 2); }

// ---- leaving ----

void UIController::OnQuitFunctions()
{
    ClearAway();
    Input::AllowSeveralTouches(false);
}

void UIController::Finish(int coins, int currentlevel)
{
    OnQuitFunctions();
    GameFinish(coins, currentlevel);
}

void UIController::CallMiniGameHandler() { MiniGameHandler::instance()->RestartLevel(); }

void UIController::RestartAfter(float seconds)
{
    OnQuitFunctions();
    After(seconds, "CallMiniGameHandler");
}

void UIController::PlayOn() { RestartAfter(1); }

void UIController::ReplayLevel()
{
    if (SplashMenuManager* menu = FirstInScene<SplashMenuManager>())
        menu->RestartLevel();
    const std::string highest = KeyOfGame(GameConstants::HIGHEST_LEVEL);
    GameStore::Set(highest, GameStore::GetInt(highest) - 1);
    RestartAfter(1);
}

// ---- popups ----

void UIController::OpenPopup(Popup name, int score, int currentlevel)
{
    if (isGameQuitted)
        return;
    switch (name) {
    case Popup::LevelComplete: return LevelCompleted(score, currentlevel);
    case Popup::Quit: return OnClickQuit();
    case Popup::GameOver: return GameIsOver(score, currentlevel);
    case Popup::Setting: return OnClickSetting();
    case Popup::HighScore: return ShowHighScore(score);
    }
}

void UIController::LevelCompleted(int score, int currentlevel)
{
    KeepResult(score, currentlevel);
    LevelCompletePopup& popup = UIManager::LoadUI<LevelCompletePopup>(true);
    AudioController::Current().PlayVictoryMsg();
    popup.PopulateStar(stars);
    Time::Scale = 0;
    popup.Show(score, While(this, [this, score, currentlevel] { Finish(score, currentlevel); }),
               While(this, [this] { ReplayLevel(); }), While(this, [this] { PlayOn(); }));
}

void UIController::CreateCustomPopup(CustomPopup::Content content, int currentlevel)
{
    if (isGameQuitted)
        return;
    content._stars = stars;
    KeepResult(content._score, currentlevel);
    if (!GameAudio().IsPrimarySFXSoundPlaying()) // some games praise earlier
        AudioController::Current().PlayVictoryMsg();
    CustomPopup& popup = UIManager::LoadUI<CustomPopup>(true);
    popup.SetScorePicture(_scorePicture);
    popup.Show(content, While(this, [this, score = content._score, currentlevel] { Finish(score, currentlevel); }),
               While(this, [this] { ReplayLevel(); }), While(this, [this] { PlayOn(); }));
}

void UIController::GameIsOver(int score, int currentlevel)
{
    Time::Scale = 0;
    KeepResult(score, currentlevel);
    GameOverPopup& popup = UIManager::LoadUI<GameOverPopup>(true);
    popup.SetScorePicture(_scorePicture);
    popup.Show(score, While(this, [this, score, currentlevel] { Finish(score, currentlevel); }),
               While(this, [this] { PlayOn(); }));
}

void UIController::ShowHighScore(int score)
{
    const int best = GameStore::GetInt(KeyOfGame(GameConstants::HIGHSCORE));
    Time::Scale = 0;
    KeepResult(best);
    HighScorePopup& popup = UIManager::LoadUI<HighScorePopup>(true);
    popup.SetScorePicture(_scorePicture);
    popup.Populate(best, score, While(this, [this, best] { Finish(best, 0); }),
                   While(this, [this] { RestartAfter(0.1f); }));
}
