#pragma once
#include "content/play/play_outcome.h"
#include "core/single/scene_singleton.h"

namespace engine {
class Button;
}

/// Lets a mini-game know when it begins. One component of the game derives from this class. That component can be on
/// any of the game's objects.
class IMiniGame {
public:
    virtual ~IMiniGame() = default;
    virtual void Load() = 0; // called when the game begins, but not when it is restarted
};

/// Plays one mini-game and reports how it ended. The game's packed object (a prefab in JSON) is in a bundle.
class MiniGameHandler final : public SceneSingleton<MiniGameHandler> {
public:
    void StartGame(Object& gameObject, const GamePlayParams* inputParameters, SceneProgressDelegate progressListener);

    // ---- called by the game ----
    /// Call this whenever the child's result improves. The best result is reported even if the child leaves before the
    /// game has ended.
    void KeepResult(int coins, int level);
    void GameFinished(const GamePlayParams& parameters);
    void GameQuitted();
    void RestartLevel(); // replaces the game by a new copy, for which IsRestart() is true

    bool IsRestart() const { return _isRestart; }
    const GamePlayParams& GameInputData() const { return _gameInputData; } // the values with which the game was started

    /// Raised before the game's objects are made; not at a restart.
    static inline Event<const GamePlayParams&> GameBegins;
    /// Raised when the child gets more coins or a higher level than before. Passes the best values so far.
    static inline Event<const GamePlayParams&> ResultKept;
    /// Raised when a game begins, restarts or ends. Components that play a game's sounds have to stop them then.
    static inline Event<> StopAllSound;

private:
    void OnStart() override;
    void OnDisable() override;
    Routine Restart();
    void RemoveGame();
    void Report();                // does nothing if the outcome has been reported already
    Ref<Object> _variationObject; // the game's packed object, kept for a restart
    Ref<Object> _loadedPrefab;    // the running game
    Ref<Button> _backButton;
    GamePlayParams _gameInputData;
    SceneProgressDelegate _progressListener;
    Ref<Job> _restart;
    bool _isRestart = false;
    GamePlayParams _best;     // the child's best results in this game, also from earlier days
    bool _isFinished = false; // true once the game has ended by itself

    DESCRIBE(MiniGameHandler, SceneSingleton<MiniGameHandler>, _backButton, GameQuitted, RestartLevel)
};
