#pragma once
#include "content/play/engine_action_resolver.h"
#include "engine/scene/game_settings.h"

namespace ContentPlayer {

/// Opens the scene that plays a content item and starts the item there. Lives below the player's object until the item
/// has ended; anything the item reports later is ignored.
class GameplayEngine : public Component {
public:
    using PlayStartListener = Function<void(Object& runningObject)>;

    /// Makes the engine for a content. Two types of content are lists of items, which are played one after another; all
    /// others play in a scene of their own.
    static GameplayEngine& GetEngine(EngineTask task, Object& player);

    /// Calls the listener once the item runs and has its data. Loading may fail at once, or when the scene has loaded.
    virtual void Load(PlayStartListener readyListener);
    Action _failureListener;

protected:
    // Both of these also destroy this engine.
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
    GameSettings _before; // time scale, gravity, volumes, popups … as they were; put back however the item ends
    int _errorsBefore = 0;
    bool isDataDownloaded = false;
    bool isSceneLoadedAndEngineActionResolved = false, _isWhole = false;

    DESCRIBE(GameplayEngine, Component)
};

/// Lists the items of a bundle that holds several. It is on the bundle's packed object (a prefab in JSON).
class QireloraParameters final : public Component {
public:
    std::vector<ContentMetadata> _gameplayMetadata; // in playing order
    std::vector<Ref<Object>> _gameplayObjects;      // each item's packed object
    int _coinReward = 0;

    DESCRIBE(QireloraParameters, Component, _gameplayMetadata, _gameplayObjects, _coinReward)
};

/// Plays items one after another. The outcome is that of the last one; quitting one quits them all.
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

/// Plays exercises, and praises the child at the end.
class QireloraPracticeEngine final : public QireloraEngine {
    void Finish(GameplayProgress progress, int stars, const GamePlayParams* params) override;

    DESCRIBE(QireloraPracticeEngine, QireloraEngine)
};

}
