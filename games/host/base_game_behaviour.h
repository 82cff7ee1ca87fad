#pragma once
#include "content/engines/mini_game_handler.h"
#include "games/host/sound/audio_controller.h"
#include "games/host/store/game_constants.h"

bool IsDevelopersKeyDown(char letter); // true when this key has just gone down, but never in the app for children

/// Base of every mini-game's main component. It knows what the game starts with, counts down the time that the child
/// may still play, and reports the result at the end. Each game uses one of its two subclasses: either UIController,
/// with a GameLauncher beside it, or GameAdapter.
class BaseGameBehaviour : public Component, public IMiniGame {
public:
    using Difficulty = ContentPlayer::GamePlayDifficultyLevel;

    static Maybe<BaseGameBehaviour> Running() { return FirstInScene<BaseGameBehaviour>(); }
    static const GamePlayParams& InputParameters();
    static bool IsRestart();

    void Load() override;      // called once by the host (the app around the game), not after a restart
    virtual void Populate() {} // for the game's own use; the host never calls it
    virtual void StopGameTimeUp();

    /// Call it whenever score, coins or level rise. The school gets the best of these results, however the child leaves
    /// the game.
    static void KeepResult(int coins, int level = 0);
    void GameFinish(int coinsCollected, int currentLevel = 0);
    void GameQuit();

    // The Back button and the gear (settings). The game stands still while their popups are open.
    virtual void OnClickQuit();
    virtual void OnClickSetting();

    Difficulty _difficultyLevel{}; // set in the game's packed object (a prefab in JSON)
    bool IsPause = false;          // a quit or settings popup is open, or the time is over
    bool hasControllers = false;   // the settings offer a choice of how to steer

protected:
    void OnCreate() override; // derived classes call this too
    void OnLateFrame() override;
    void StopWatchWidget(); // makes the clock; call it once, in OnStart
    void TriggerTimeOutPopup();
    void AskToQuit(Action onYes);
    void ClearAway(); // removes popups, stops sounds and lets the time run, before the game ends or restarts

    bool isGameQuitted = false; // the game is ending or restarting: no further popup opens
    Picture _scorePicture;      // shown beside the score if that counts something other than points

private:
    void Pause();
    void Resume();
    void StopPlaying();
    static void DestroyUIs();

    float _triggerTime = 300; // seconds left when the clock comes into view
    float _totalAvailableTime = 600;
    float _scaleBeforePause = 1;
    Ref<Object> _watchGB;

    DESCRIBE(BaseGameBehaviour, Component, _difficultyLevel, _triggerTime, _totalAvailableTime, hasControllers,
             _scorePicture, GameQuit, OnClickQuit, OnClickSetting)
};
