#include "content/play/gameplay_engine.h"
#include "content/play/item_done.h"
#include "content/play/play_scene.h"
#include "engine/scene/data.h"
#include "engine/scene/errors.h"
#include "engine/scene/scenes.h"
#include "shell/boot/app_launcher.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include <utility>

namespace ContentPlayer {

COMPONENT(GameplayEngine);

GameplayEngine& GameplayEngine::GetEngine(EngineTask task, Object& player)
{
    Object& place = Make("Engine", &player);
    const ContentType type = task._metadata._contentType;
    GameplayEngine& engine = type == ContentType::Qirelora            ? place.Add<QireloraEngine>()
                             : type == ContentType::Qirelora_Practise ? place.Add<QireloraPracticeEngine>()
                                                                      : place.Add<GameplayEngine>();
    engine._task = std::move(task);
    return engine;
}

void GameplayEngine::Load(PlayStartListener readyListener)
{
    _playStartListener = std::move(readyListener);
    const std::string scene(EngineActionResolver::GetEngineSceneName(_task._metadata));
    if (!EngineActionResolver::ResolveAction(_task._metadata) || !Packed("Scenes/" + scene)) {
        LogError("nothing plays {}", _task._metadata.ToString());
        return Fail();
    }
    Scenes::Loaded.Add(this, [this](std::string_view loaded) { OnLevelLoaded(loaded); });
    isDataDownloaded = !PlaysInTemplateScene(_task._metadata._contentType); // only templates load data of their own
    if (!isDataDownloaded)
        ActionOnLevelDataLoaded.Add(this, [this](bool) { OnLevelDataLoaded(); });
    _before.Note();
    SceneManager::_instance().PushScene(PlayScene(scene, *Owner().Parent()));
}

void GameplayEngine::OnLevelLoaded(std::string_view scene)
{
    if (isSceneLoadedAndEngineActionResolved || scene != EngineActionResolver::GetEngineSceneName(_task._metadata))
        return;

    EngineTask task = _task;
    task._progressListener = While(this, [this](const ContentMetadata&, GameplayProgress progress, int stars,
                                                const GamePlayParams* params) { Report(progress, stars, params); });
    const Ref<GameplayEngine> self(this);
    ItemIsAwaited.Raise(false); // if more has to be fetched, the scene raises it again
    _errorsBefore = CaughtErrorsOfScene();
    TroubleIsOver.Add(this, [this] { _errorsBefore = CaughtErrorsOfScene(); });
    Object* runningObject = nullptr;
    try {
        runningObject = EngineActionResolver::ResolveAction(_task._metadata)(task);
    } catch (...) {
        LogCaught();
    }
    if (!self)
        return; // it has ended already
    UIManager::DestroyUI<LoadingUI>();
    if (!runningObject) {
        LogError("{} has no component that plays it", _task._metadata.ToString());
        return Fail();
    }
    AppLauncher::runningObject = runningObject;
    isSceneLoadedAndEngineActionResolved = true;
    Start(BeginIfWhole());
}

/// If the author has left something out, errors show while the item is made and in its first frame. The child is told
/// so, instead of being left with half an item.
Routine GameplayEngine::BeginIfWhole()
{
    co_await NextFrame();
    if (CaughtErrorsOfScene() != _errorsBefore) {
        const Ref<Object> halfMade = AppLauncher::runningObject;
        Fail();
        if (halfMade)
            halfMade->Hide(); // its Back button no longer works after Fail()
        co_return;
    }
    _isWhole = true;
    CallProgressListener();
}

void GameplayEngine::OnLevelDataLoaded()
{
    isDataDownloaded = true;
    CallProgressListener();
}

void GameplayEngine::CallProgressListener()
{
    if (AppLauncher::runningObject && _isWhole && isDataDownloaded && _playStartListener)
        std::exchange(_playStartListener, nullptr)(*AppLauncher::runningObject);
}

void GameplayEngine::OnDisable()
{
    _before.Restore();
    if (isSceneLoadedAndEngineActionResolved && CaughtErrorsOfScene() != _errorsBefore)
        ItemCantBeDone.Raise(true); // because of the error, something may not have reacted to the child
}

void GameplayEngine::Report(GameplayProgress progress, int stars, const GamePlayParams* params)
{
    Destroy(); // first, as a listener may start the next item
    _task._progressListener(_task._metadata, progress, stars, params);
}

void GameplayEngine::Fail()
{
    Destroy();
    _failureListener();
}
}
