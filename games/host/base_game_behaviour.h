#pragma once
#include "content/engines/mini_game_handler.h"

/// Base of every mini-game's main component. It gets what the game starts with, counts down the time that the child
/// may still play, and tells how the game ended. A game
/// - calls StopWatchWidget() once, in its OnStart,
/// - ends by GameFinish (a result) or GameQuit (none), directly or through the popups of UIController,
/// - says in StopGameTimeUp what stops when the time is over, and calls TriggerTimeOutPopup there.
class BaseGameBehaviour : public Component, public IMiniGame {
public:
    using Difficulty = ContentPlayer::GamePlayDifficultyLevel;

    void Load() override; // by the host, once; not after a restart
    static const GamePlayParams& InputParameters();

    virtual void Populate() = 0; // for the game's own use
    virtual void StopGameTimeUp() = 0;

    void GameFinish(int coinsCollected, int currentLevel = 0);
    void GameQuit();

    Difficulty _difficultyLevel{}; // of the packed object

protected:
    void StopWatchWidget();
    void TriggerTimeOutPopup();

private:
    void StopPlaying();
    static void DestroyUIs();

    float _triggerTime = 300; // seconds left when the clock comes into view
    float _totalAvailableTime = 600;
    Ref<Object> _watchGB;

    DESCRIBE(BaseGameBehaviour, Component, _difficultyLevel, _triggerTime, _totalAvailableTime, GameQuit)
};
