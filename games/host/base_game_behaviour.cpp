#include "games/host/base_game_behaviour.h"
#include "engine/scene/data.h"
#include "engine/scene/game_settings.h"
#include "engine/scene/time.h"
#include "engine/ui/input.h"
#include "games/host/game_headers.h"
#include "games/host/stop_watch_widget.h"
#include "home/games_path/screen_time/game_screen_timer.h"
#include "shell/screens/ui_manager.h"

static const Restorable touches{
    []() -> Action { return [was = Input::AllowsSeveralTouches()] { Input::AllowSeveralTouches(was); }; }};

/// The school said how long the child may play today. Else every start has the packed object's own time.
static bool isTimeLimited;

const GamePlayParams& BaseGameBehaviour::InputParameters() { return MiniGameHandler::instance()->GameInputData(); }

void BaseGameBehaviour::Load()
{
    const GameScreenTimer* timer = GameScreenTimer::instance();
    isTimeLimited = timer && timer->HasRecord();
    if (isTimeLimited)
        _totalAvailableTime = float(timer->AVAILABLE_SCREEN_TIME() * 60);
}

void BaseGameBehaviour::StopWatchWidget()
{
    if (isTimeLimited && MiniGameHandler::instance()->IsRestart())
        _totalAvailableTime = float(::StopWatchWidget::_latestTimeLeft);
    _watchGB = &Copy(*Packed("Prefabs/UI/StopWatchWidget"), &Owner());
    _watchGB->Get<::StopWatchWidget>()->Populate(int(_totalAvailableTime), int(_triggerTime), nullptr,
                                                 [this] { StopGameTimeUp(); });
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

void BaseGameBehaviour::DestroyUIs()
{
    UIManager::DestroyUI<SkipTutorial>();
    UIManager::DestroyUI<GameHeader>();
    UIManager::DestroyUI<SplashHeader>();
}

/// No popup may stop the time again: what follows the game needs it.
void BaseGameBehaviour::StopPlaying()
{
    if (_watchGB)
        _watchGB->Destroy();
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
