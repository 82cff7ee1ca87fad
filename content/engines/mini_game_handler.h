#pragma once
#include "content/play/play_outcome.h"
#include "core/single/scene_singleton.h"

namespace engine {
class Button;
}

/// What the host expects on a mini-game's object, or below it.
class IMiniGame {
public:
    virtual ~IMiniGame() = default;
    virtual void Load() = 0; // once, not after a restart
};

/// Hosts one mini-game, whose packed object came in a bundle, and reports how it ended.
class MiniGameHandler final : public SceneSingleton<MiniGameHandler> {
public:
    void StartGame(Object& gameObject, const GamePlayParams* inputParameters, SceneProgressDelegate progressListener);

    // ---- called by the game ----
    void KeepResult(int coins, int level); // safe at once: the best of these is reported, however the game ends
    void GameFinished(const GamePlayParams& parameters);
    void GameQuitted();
    void RestartLevel(); // a new copy of the game, which finds IsRestart set

    bool IsRestart() const { return _isRestart; }
    const GamePlayParams& GameInputData() const { return _gameInputData; } // what it was started with

    static inline Event<const GamePlayParams&> GameBegins; // before it is made; not at a restart
    static inline Event<const GamePlayParams&> ResultKept; // the best so far, whenever it has risen
    static inline Event<> StopAllSound;                    // the games' sounds, which listen here

private:
    void OnStart() override;
    void OnDisable() override;
    Routine Restart();
    void RemoveGame();
    void Report();                // once
    Ref<Object> _variationObject; // what the game is a copy of
    Ref<Object> _loadedPrefab;
    Ref<Button> _backButton;
    GamePlayParams _gameInputData;
    SceneProgressDelegate _progressListener;
    Ref<Job> _restart;
    bool _isRestart = false;
    GamePlayParams _best;     // of this sitting, which begins with what was reached before
    bool _isFinished = false; // the game itself has ended

    DESCRIBE(MiniGameHandler, SceneSingleton<MiniGameHandler>, _backButton, GameQuitted, RestartLevel)
};
