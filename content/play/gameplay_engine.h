#pragma once
#include "content/play/engine_action_resolver.h"
#include "engine/scene/game_settings.h"

namespace ContentPlayer {

/// Opens the scene that plays a content item, and starts the item there. The engine is destroyed when the item has
/// ended. Anything that the item reports later is ignored.
class GameplayEngine : public Component {
public:
    using PlayStartListener = Function<void(Object& runningObject)>;

    /// Makes the right engine for the content. This is usually a GameplayEngine. Content of the types Qirelora and
    /// Qirelora_Practise is a list of items. It gets a QireloraEngine, which plays these items one after another.
    static GameplayEngine& GetEngine(EngineTask task, Object& player);

    /// Opens the scene and starts the item. Calls `readyListener` when the item is running and has its data.
    virtual void Load(PlayStartListener readyListener);
    Action _failureListener; // called if the item can't be started; set it before you call Load()

protected:
    // Both functions also destroy this engine.
    void Report(GameplayProgress progress, int stars, const GamePlayParams* params);
    void Fail();

    EngineTask _task;
    PlayStartListener _playStartListener;

private:
    void OnDisable() override;
    void OnLevelLoaded(std::string_view scene);
    void OnLevelDataLoaded();
    Routine BeginIfWhole();
    void CallProgressListener();
    GameSettings _before; // time scale, gravity, volumes and so on as they were before the item; restored at its end
    int _errorsBefore = 0;
    bool isDataDownloaded = false;
    bool isSceneLoadedAndEngineActionResolved = false, _isWhole = false;

    DESCRIBE(GameplayEngine, Component)
};

/// Lists the items of a bundle that contains more than one item. This component is on the bundle's packed object (a
/// prefab in JSON).
class QireloraParameters final : public Component {
public:
    std::vector<ContentMetadata> _gameplayMetadata; // in the order in which they are played
    std::vector<Ref<Object>> _gameplayObjects;      // the packed object of each item
    int _coinReward = 0;

    DESCRIBE(QireloraParameters, Component, _gameplayMetadata, _gameplayObjects, _coinReward)
};

/// Plays the items of a QireloraParameters list one after another. If the child quits an item, the whole list counts as
/// quit. Otherwise the outcome of the last item is the outcome of the list.
class QireloraEngine : public GameplayEngine {
public:
    void Load(PlayStartListener readyListener) override;

private:
    void LoadGameplay();
    void OnProgressReceived(GameplayProgress progress, int stars, const GamePlayParams* params);
    virtual void Finish(GameplayProgress progress, int stars, const GamePlayParams* params);
    Ref<QireloraParameters> _parameters;
    size_t _currentIndex = 0;

    DESCRIBE(QireloraEngine, GameplayEngine)
};

/// Plays a list of exercises, and praises the child at the end.
class QireloraPracticeEngine final : public QireloraEngine {
    void Finish(GameplayProgress progress, int stars, const GamePlayParams* params) override;

    DESCRIBE(QireloraPracticeEngine, QireloraEngine)
};

}
