#pragma once
#include "content/play/engine_action_resolver.h"
#include "engine/scene/game_settings.h"

namespace ContentPlayer {

/// Brings up the scene that plays a content item and starts it there. Lives below the player's object until the item
/// has ended; whatever the item reports after that is heard by nobody.
class GameplayEngine : public Component {
public:
    using PlayStartListener = Function<void(Object& runningObject)>;

    /// Two types are lists of items, played one after another; all others play in a scene of their own.
    static GameplayEngine& GetEngine(EngineTask task, Object& player);

    /// Once the item runs and has its data, the listener hears of it. Fails at once, or when the scene is there.
    virtual void Load(PlayStartListener readyListener);
    Action _failureListener;

protected:
    void Report(GameplayProgress progress, int stars, const GamePlayParams* params); // and goes
    void Fail();                                                                     // and goes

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

/// On the packed object of a bundle that holds several items.
class QireloraParameters final : public Component {
public:
    std::vector<ContentMetadata> _gameplayMetadata; // in playing order
    std::vector<Ref<Object>> _gameplayObjects;      // the content object of each
    int _coinReward = 0;

    DESCRIBE(QireloraParameters, Component, _gameplayMetadata, _gameplayObjects, _coinReward)
};

/// Items one after another; the outcome is the last one's. Who quits one quits all.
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

/// Exercises: the child is praised at the end.
class QireloraPracticeEngine final : public QireloraEngine {
    void Finish(GameplayProgress progress, int stars, const GamePlayParams* params) override;

    DESCRIBE(QireloraPracticeEngine, QireloraEngine)
};

}
