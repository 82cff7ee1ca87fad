#pragma once
#include "content/engines/mini_game_handler.h"
#include "games/host/sound/audio_controller.h"
#include "games/host/store/game_constants.h"

bool IsDevelopersKeyDown(char letter); // true if this key has just been pressed; always false in the app for children

/// Base of every mini-game's main component. It gives the game the values to start with, counts down the time that the
/// child may still play, and reports the result at the end. Most games use one of the subclasses UIController and
/// GameAdapter; games/README.md shows how.
class BaseGameBehaviour : public Component, public IMiniGame {
public:
    using Difficulty = ContentPlayer::GamePlayDifficultyLevel;

    static Maybe<BaseGameBehaviour> Running() { return FirstInScene<BaseGameBehaviour>(); }
    static const GamePlayParams& InputParameters();
    static bool IsRestart();

    void Load() override;      // called once by the host (the app around the game), not after a restart
    virtual void Populate() {} // unused at present; kept so that games can override it for their own purposes
    virtual void StopGameTimeUp();

    /// Call it whenever score, coins or level rise. The school gets the best of these results, however the child leaves
    /// the game.
    static void KeepResult(int coins, int level = 0);
    void GameFinish(int coinsCollected, int currentLevel = 0);
    void GameQuit();

    // The Back button calls OnClickQuit, and the gear, which is the button for the settings, calls OnClickSetting. The
    // game stands still while their popups are open.
    virtual void OnClickQuit();
    virtual void OnClickSetting();

    Difficulty _difficultyLevel{}; // set in the game's packed object (a prefab in JSON)
    bool IsPause = false;          // true while a quit or settings popup is open, and when the time is over
    bool hasControllers = false;   // true: the settings offer a choice of how to steer

protected:
    void OnCreate() override; // if you override it, call the base class's version
    void OnLateFrame() override;
    void StopWatchWidget(); // starts the stopwatch that counts down the child's remaining time; call it once
    void TriggerTimeOutPopup();
    void AskToQuit(Action onYes);
    void ClearAway(); // removes popups and sounds, and lets time go on; called before the game ends or restarts

    bool isGameQuitted = false; // true when the game is ending or restarting, so that no further popup opens
    Picture _scorePicture;      // a picture of what the score counts, such as a gem; shown beside the score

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
