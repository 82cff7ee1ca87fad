#pragma once
#include "content/play/play_outcome.h"
#include "core/single/scene_singleton.h"

namespace engine {
class Button;
}

/// Base of the component through which MiniGameHandler starts a mini-game. It is on the game's object or below it.
class IMiniGame {
public:
    virtual ~IMiniGame() = default;
    virtual void Load() = 0; // called once, not after a restart
};

/// Plays one mini-game, whose packed object (a prefab in JSON) came in a bundle, and reports how it ended.
class MiniGameHandler final : public SceneSingleton<MiniGameHandler> {
public:
    void StartGame(Object& gameObject, const GamePlayParams* inputParameters, SceneProgressDelegate progressListener);

    // ---- called by the game ----
    void KeepResult(int coins, int level); // stores a result at once; the best one is reported, however the game ends
    void GameFinished(const GamePlayParams& parameters);
    void GameQuitted();
    void RestartLevel(); // starts a new copy of the game, for which IsRestart() is true

    bool IsRestart() const { return _isRestart; }
    const GamePlayParams& GameInputData() const { return _gameInputData; } // what it was started with

    static inline Event<const GamePlayParams&> GameBegins; // raised before the game is made; not at a restart
    static inline Event<const GamePlayParams&> ResultKept; // raised with the best results when they improve
    static inline Event<> StopAllSound;                    // the games' sounds listen to this

private:
    void OnStart() override;
    void OnDisable() override;
    Routine Restart();
    void RemoveGame();
    void Report();                // reports only once
    Ref<Object> _variationObject; // what the game is a copy of
    Ref<Object> _loadedPrefab;
    Ref<Button> _backButton;
    GamePlayParams _gameInputData;
    SceneProgressDelegate _progressListener;
    Ref<Job> _restart;
    bool _isRestart = false;
    GamePlayParams _best;     // the child's best results in this game, also from earlier days
    bool _isFinished = false; // the game itself has ended

    DESCRIBE(MiniGameHandler, SceneSingleton<MiniGameHandler>, _backButton, GameQuitted, RestartLevel)
};
