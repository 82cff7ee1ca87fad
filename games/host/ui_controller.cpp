#include "games/host/ui_controller.h"
#include "engine/scene/time.h"
#include "engine/storage/settings.h"
#include "engine/ui/input.h"
#include "games/host/audio_controller.h"
#include "games/host/common_user_controller.h"
#include "games/host/game_headers.h"
#include "games/host/mini_game_tutorial_manager.h"
#include "games/host/settings_popup.h"
#include "games/host/splash_menu_manager.h"
#include "shell/screens/ui_manager.h"

COMPONENT(UIController);

using GameConstants::KeyOfGame;

void UIController::OnCreate()
{
    if (!_uiController)
        _uiController = this;
    if (CommonUserController* input = hasControllers ? FirstInScene<CommonUserController>() : nullptr)
        input->SetActiveController();
}

void UIController::OnStart()
{
    isGameQuitted = false;
    StopWatchWidget();
}

int UIController::GetDifficultyIndex() const { return std::min(int(_difficultyLevel), 2); }

// ---- leaving ----

void UIController::Pause(bool isPause)
{
    IsPause = isPause;
    Time::Scale = isPause ? 0 : 1;
}

void UIController::OnQuitFunctions()
{
    Pause(false);
    Input::AllowSeveralTouches(false);
    UIManager::DestroyAllUIs();
    MiniGameHandler::StopAllSound.Raise();
}

void UIController::StopGameTimeUp()
{
    Pause(true);
    UIManager::DestroyAllUIs();
    MiniGameHandler::StopAllSound.Raise();
    TriggerTimeOutPopup();
}

void UIController::Finish(int coins, int currentlevel)
{
    isGameQuitted = true;
    OnQuitFunctions();
    GameFinish(coins, currentlevel);
}

void UIController::CallMiniGameHandler() { MiniGameHandler::instance()->RestartLevel(); }

void UIController::RestartAfter(float seconds)
{
    isGameQuitted = true; // the old round still runs for a moment
    OnQuitFunctions();
    After(seconds, "CallMiniGameHandler");
}

void UIController::PlayOn() { RestartAfter(1); }

void UIController::ReplayLevel()
{
    if (SplashMenuManager* menu = FirstInScene<SplashMenuManager>())
        menu->RestartLevel();
    const std::string highest = KeyOfGame(GameConstants::HIGHEST_LEVEL);
    Settings::Set(highest, Settings::GetInt(highest) - 1);
    RestartAfter(1);
}

// ---- popups ----

void UIController::OpenPopup(Popup name, int score, int currentlevel)
{
    if (isGameQuitted)
        return;
    switch (name) {
    case Popup::LevelComplete: return LevelCompleted(score, currentlevel);
    case Popup::Quit: return AskToQuit();
    case Popup::GameOver: return GameIsOver(score, currentlevel);
    case Popup::Setting: return ShowSettings();
    case Popup::HighScore: return ShowHighScore(score);
    }
}

void UIController::LevelCompleted(int score, int currentlevel)
{
    LevelCompletePopup& popup = UIManager::LoadUI<LevelCompletePopup>(true);
    if (AudioController::_instance)
        AudioController::_instance->PlayVictoryMsg();
    popup.PopulateStar(stars);
    Time::Scale = 0;
    popup.Show(score, While(this, [this, score, currentlevel] { Finish(score, currentlevel); }),
               While(this, [this] { ReplayLevel(); }), While(this, [this] { PlayOn(); }));
}

void UIController::CreateCustomPopup(CustomPopup::QirelMood mood, CustomPopup::Message msg, bool _includeStar,
                                     bool _includeScore, bool _includeNextbutton, int score, int currentlevel)
{
    UIManager::LoadUI<CustomPopup>(true).Show(mood, msg, _includeStar, _includeScore, _includeNextbutton,
                                              While(this, [this, score, currentlevel] { Finish(score, currentlevel); }),
                                              While(this, [this] { ReplayLevel(); }), While(this, [this] { PlayOn(); }),
                                              score, stars);
}

void UIController::AskToQuit()
{
    if (AudioController::_instance)
        AudioController::_instance->PlayQuitAudio();
    Pause(true);
    UIManager::LoadUI<ExitGamePopup>(true).Show(While(this,
                                                      [this] {
                                                          isGameQuitted = true;
                                                          OnQuitFunctions();
                                                          GameQuit();
                                                      }),
                                                While(this, [this] {
                                                    Pause(false);
                                                    UIManager::DestroyUI<ExitGamePopup>();
                                                }));
}

void UIController::GameIsOver(int score, int currentlevel)
{
    Time::Scale = 0;
    UIManager::LoadUI<GameOverPopup>(true).Show(
        score, While(this, [this, score, currentlevel] { Finish(score, currentlevel); }),
        While(this, [this] { PlayOn(); }));
}

void UIController::ShowHighScore(int score)
{
    const int best = Settings::GetInt(KeyOfGame(GameConstants::HIGHSCORE));
    Time::Scale = 0;
    UIManager::LoadUI<HighScorePopup>(true).Populate(best, score, While(this, [this, best] { Finish(best, 0); }),
                                                     While(this, [this] { RestartAfter(0.1f); }));
}

void UIController::ShowSettings()
{
    const auto* tutorial = FirstInScene<MiniGameTutorialManager>();
    if (tutorial && !tutorial->IsDone)
        return;
    Pause(true);
    const auto steerBy = [](CommonUserController::Controllers control) {
        return [control] {
            if (CommonUserController* input = FirstInScene<CommonUserController>())
                input->SetActiveController(control);
        };
    };
    const CommonUserController* input = FirstInScene<CommonUserController>();
    UIManager::LoadUI<SettingsPopup>(true).Show(
        While(this,
              [this] {
                  Pause(false);
                  UIManager::DestroyUI<SettingsPopup>();
              }),
        steerBy(InputModes::Joystick), steerBy(InputModes::GYRO), steerBy(InputModes::Touch), hasControllers && input,
        input && input->ShouldIncludeJoyStick(), input && input->ShouldIncludeGyro(),
        input && input->ShouldIncludeTouch());
}
