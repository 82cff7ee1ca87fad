#include "games/host/base_game_behaviour.h"
#include "backend/client/qirel_client.h"
#include "backend/services/environment_service.h"
#include "backend/services/service_factory.h"
#include "engine/scene/data.h"
#include "engine/scene/time.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"
#include "games/host/controls/common_user_controller.h"
#include "games/host/controls/mini_game_tutorial_manager.h"
#include "games/host/guide/guide.h"
#include "games/host/screens/game_headers.h"
#include "games/host/screens/game_popups.h"
#include "games/host/screens/settings_popup.h"
#include "games/host/screens/stop_watch_widget.h"
#include "home/games_path/screen_time/game_screen_timer.h"
#include "shell/screens/ui_manager.h"
#include <utility>

bool IsDevelopersKeyDown(char letter)
{
    if (!Input::WentDown(Key(letter)))
        return false;
    const QirelClient* client = ServiceFactory::instance().EnvironmentService()._client.Get();
    return client && client->_buildType() != BuildType::Production;
}

/// True if the school limits how long the child may play today. If not, the game's packed object sets the playing time,
/// which begins anew at each restart.
static bool isTimeLimited;

const GamePlayParams& BaseGameBehaviour::InputParameters() { return MiniGameHandler::instance()->GameInputData(); }
bool BaseGameBehaviour::IsRestart() { return MiniGameHandler::instance()->IsRestart(); }

/// Finds the component even if it is hidden: it is often part of the play screen, which doesn't show yet.
static CommonUserController* Steering() { return FirstInScene<CommonUserController>(Hidden::Too); }

void BaseGameBehaviour::OnCreate()
{
    Owner().Add<Guide>();
    if (CommonUserController* input = hasControllers ? Steering() : nullptr)
        input->SetActiveController();
}

// ---- the child's time ----

void BaseGameBehaviour::Load()
{
    const GameScreenTimer* timer = GameScreenTimer::instance();
    const std::optional<int> left = timer ? timer->SecondsLeft() : std::nullopt;
    isTimeLimited = left.has_value();
    if (left)
        _totalAvailableTime = float(*left);
}

void BaseGameBehaviour::StopWatchWidget()
{
    // Adds 1, because the clock takes away a second as soon as it starts.
    if (isTimeLimited && IsRestart())
        _totalAvailableTime = float(::StopWatchWidget::_latestTimeLeft + 1);
    _watchGB = &Copy(*Packed("Prefabs/UI/StopWatchWidget"), &Owner());
    // If no time is left, the clock calls `end` while the game is still starting. After() lets the game start first.
    const auto end = [this] { After(0, [this] { StopGameTimeUp(); }); };
    _watchGB->Get<::StopWatchWidget>()->Populate(int(_totalAvailableTime), int(_triggerTime), nullptr, end);
}

void BaseGameBehaviour::StopGameTimeUp()
{
    ClearAway();
    Pause();
    TriggerTimeOutPopup();
}

void BaseGameBehaviour::TriggerTimeOutPopup()
{
    UIManager::LoadUI<TimeOutPopup>(true).Show(While(this, [this] {
        MiniGameHandler::StopAllSound.Raise();
        DestroyUIs();
        UIManager::DestroyUI<TimeOutPopup>();
        GameQuit();
    }));
}

// ---- leaving and settings ----

void BaseGameBehaviour::Pause()
{
    IsPause = true;
    _scaleBeforePause = std::exchange(Time::Scale, 0);
}

void BaseGameBehaviour::Resume()
{
    IsPause = false;
    Time::Scale = _scaleBeforePause;
}

void BaseGameBehaviour::OnClickQuit()
{
    AskToQuit([this] { GameQuit(); });
}

/// Handles the Back key of the device or the browser, unless something in front of the game has taken it already.
void BaseGameBehaviour::OnLateFrame()
{
    KeepFingerOnField();
    if (Input::TakeBackKey())
        OnClickQuit();
}

void BaseGameBehaviour::AskToQuit(Action onYes)
{
    if (isGameQuitted || UIManager::IsShowingUI<ExitGamePopup>())
        return;
    AudioController::Current().PlayQuitAudio();
    Pause();
    const auto leave = [this, onYes] {
        ClearAway();
        onYes();
    };
    const auto stay = [this] {
        AudioController::Current().StopQuitAudio();
        Resume();
        UIManager::DestroyUI<ExitGamePopup>();
    };
    UIManager::LoadUI<ExitGamePopup>(true).Show(While(this, leave), While(this, stay));
}

void BaseGameBehaviour::OnClickSetting()
{
    if (isGameQuitted || UIManager::IsShowingUI<SettingsPopup>() || !MiniGameTutorialManager::IsOver())
        return;
    Pause();
    const auto back = [this] {
        Resume();
        UIManager::DestroyUI<SettingsPopup>();
    };
    SettingsPopup& popup = UIManager::LoadUI<SettingsPopup>(true);
    CommonUserController* input = hasControllers ? Steering() : nullptr;
    if (!input)
        return popup.Show(While(this, back), false);
    const auto steerBy = [input](InputModes mode) { return While(input, [=] { input->SetActiveController(mode); }); };
    popup.Show(While(this, back), steerBy(InputModes::Joystick), steerBy(InputModes::GYRO), steerBy(InputModes::Touch),
               true, input->ShouldIncludeJoyStick(), input->ShouldIncludeGyro(), input->ShouldIncludeTouch());
}

// ---- the end ----

void BaseGameBehaviour::KeepResult(int coins, int level)
{
    if (MiniGameHandler* host = MiniGameHandler::instance())
        host->KeepResult(coins, level);
}

void BaseGameBehaviour::ClearAway()
{
    isGameQuitted = true;
    IsPause = false;
    Time::Scale = 1;
    UIManager::DestroyAllUIs();
    MiniGameHandler::StopAllSound.Raise();
}

void BaseGameBehaviour::DestroyUIs()
{
    UIManager::DestroyUI<SkipTutorial>();
    UIManager::DestroyUI<GameHeader>();
    UIManager::DestroyUI<SplashHeader>();
}

/// Removes the clock and the headers, and lets time go on. After this, the game can't open a popup, because a popup
/// would stop the time again.
void BaseGameBehaviour::StopPlaying()
{
    isGameQuitted = true;
    if (_watchGB) {
        if (GameScreenTimer* timer = GameScreenTimer::instance(); timer && isTimeLimited)
            timer->KeepSecondsLeft(std::max(::StopWatchWidget::_latestTimeLeft, 0));
        _watchGB->Destroy();
    }
    Time::Scale = 1;
    UIManager::instance()->SetInteractivity(false);
    DestroyUIs();
}

void BaseGameBehaviour::GameFinish(int coinsCollected, int currentLevel)
{
    StopPlaying();
    GamePlayParams result;
    result._contentId = InputParameters()._contentId;
    result._coinsCollected = std::max(coinsCollected, InputParameters()._coinsCollected);
    result._currentLevel = currentLevel;
    MiniGameHandler::instance()->GameFinished(result);
}

void BaseGameBehaviour::GameQuit()
{
    StopPlaying();
    MiniGameHandler::instance()->GameQuitted();
}
