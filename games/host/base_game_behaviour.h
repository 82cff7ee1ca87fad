#pragma once
#include "content/engines/mini_game_handler.h"
#include "games/host/sound/audio_controller.h"
#include "games/host/store/game_constants.h"

bool IsDevelopersKeyDown(char letter); // went down in this frame; never in the app that children get

/// Base of every mini-game's main component. It gets what the game starts with, counts down the time that the child
/// may still play, and tells how the game ended. Games build on one of its two kinds: UIController, beside a
/// GameLauncher, or GameAdapter.
class BaseGameBehaviour : public Component, public IMiniGame {
public:
    using Difficulty = ContentPlayer::GamePlayDifficultyLevel;

    static Maybe<BaseGameBehaviour> Running() { return FirstInScene<BaseGameBehaviour>(); }
    static const GamePlayParams& InputParameters();
    static bool IsRestart();

    void Load() override;      // by the host, once; not after a restart
    virtual void Populate() {} // for the game's own use
    virtual void StopGameTimeUp();

    /// What the child has won is safe from now on: however the sitting ends, the school hears the best of these. Call
    /// it whenever score, coins or level rise.
    static void KeepResult(int coins, int level = 0);
    void GameFinish(int coinsCollected, int currentLevel = 0);
    void GameQuit();

    // Back and the gear. The game stands still while their popups are open.
    virtual void OnClickQuit();
    virtual void OnClickSetting();

    Difficulty _difficultyLevel{}; // of the packed object
    bool IsPause = false;          // a quit or settings popup is open, or the time is over
    bool hasControllers = false;   // the child chooses how to steer

protected:
    void OnCreate() override; // derived ones call this too
    void OnLateFrame() override;
    void StopWatchWidget(); // once, in OnStart
    void TriggerTimeOutPopup();
    void AskToQuit(Action onYes);
    void ClearAway(); // before the game ends or restarts: nothing of it shows, sounds or stands still

    bool isGameQuitted = false; // the round is on its way out: no further popup opens
    Picture _scorePicture;      // beside the score, if it counts something else than points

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
