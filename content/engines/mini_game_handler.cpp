#include "content/engines/mini_game_handler.h"
#include "content/engines/after_the_game.h"
#include "content/play/engine_action_resolver.h"
#include "content/play/item_done.h"
#include "content/play/scene_names.h"
#include "engine/draw/window.h"
#include "engine/ui/button.h"
#include "shell/screens/splash_ui.h"
#include "shell/screens/ui_manager.h"
#include <utility>

COMPONENT(MiniGameHandler);

static Object* MiniGameEngineAction(const ContentPlayer::EngineTask& task)
{
    MiniGameHandler* handler = MiniGameHandler::instance();
    if (!handler || !task._contentObject)
        return nullptr;
    GamePlayParams start = task._paramsForGame.value_or(GamePlayParams());
    if (start._contentId.empty()) // lessons leave the id empty, but the game stores the child's progress under it
        start._contentId = task._metadata._id;
    handler->StartGame(*task._contentObject, &start, task.Outcome());
    return &handler->Owner();
}
static const ContentPlayer::EngineSceneAction action(ContentPlayer::Constants::MINI_GAME_ENGINE_SCENE,
                                                     MiniGameEngineAction);

void MiniGameHandler::OnStart()
{
    UIManager::DestroyUI<SplashUI>();
    if (_backButton)
        _backButton->SetUsable(true);
}

void MiniGameHandler::StartGame(Object& gameObject, const GamePlayParams* inputParameters,
                                SceneProgressDelegate progressListener)
{
    _isRestart = false;
    StopAllSound.Raise();
    _variationObject = &gameObject;
    _progressListener = std::move(progressListener);
    _gameInputData = inputParameters ? *inputParameters : GamePlayParams();
    _best = _gameInputData;
    _isFinished = false;
    GameBegins.Raise(_gameInputData);
    _loadedPrefab = &Copy(gameObject, nullptr);
    if (IMiniGame* game = _loadedPrefab->GetBelow<IMiniGame>(Hidden::Too))
        game->Load();
}

/// Also lets game time run again, because the game's own pause button may have stopped it.
void MiniGameHandler::RemoveGame()
{
    if (_loadedPrefab)
        _loadedPrefab->Destroy();
    Time::Scale = 1;
}

Routine MiniGameHandler::Restart()
{
    StopAllSound.Raise();
    _isRestart = true;
    co_await RealSeconds(0.2f);
    const HeldPicture before; // shows the last picture instead of an empty window
    RemoveGame();
    co_await RealSeconds(0.2f);
    if (_variationObject) // else it has ended meanwhile
        _loadedPrefab = &Copy(*_variationObject, nullptr);
    co_await NextFrame(); // by then the game has started, and the held picture can go
}

void MiniGameHandler::RestartLevel()
{
    Stop(_restart); // tapped twice
    _restart = Start(Restart());
}

void MiniGameHandler::KeepResult(int coins, int level)
{
    if (coins <= _best._coinsCollected && level <= _best._currentLevel)
        return;
    _best._coinsCollected = std::max(_best._coinsCollected, coins);
    _best._currentLevel = std::max(_best._currentLevel, level);
    if (_progressListener) // else the outcome has been reported already
        ResultKept.Raise(_best);
}

/// The game then counts as completed, even if GameQuitted() is called afterwards.
void MiniGameHandler::GameFinished(const GamePlayParams& parameters)
{
    KeepResult(parameters._coinsCollected, parameters._currentLevel);
    StopAllSound.Raise();
    _variationObject = nullptr;
    _isFinished = true;
    ContentPlayer::ItemDone.Raise();
    AfterTheGame(*this, [this] { Report(); });
}

void MiniGameHandler::GameQuitted()
{
    if (_backButton)
        _backButton->SetUsable(false);
    StopAllSound.Raise();
    _variationObject = nullptr;
    if (!_isFinished)
        Report();
}

/// Reports the outcome if the child is led away in the middle of a game, or just after its end.
void MiniGameHandler::OnDisable()
{
    if (!_progressListener)
        return;
    StopAllSound.Raise();
    Report();
}

/// Removes the game first, because the scene stays open until the result has been sent to the school's server. Until
/// then, the game could stop game time again.
void MiniGameHandler::Report()
{
    RemoveGame();
    if (const auto listener = std::exchange(_progressListener, nullptr))
        listener(_isFinished ? GameplayProgress::Complete : GameplayProgress::Quit, 0, &_best);
}
