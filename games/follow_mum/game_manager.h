#pragma once
#include "engine/scene/needed.h"
#include "games/follow_mum/game_session.h"
#include "games/host/controls/mini_game_tutorial_manager.h"
#include "games/host/game_launcher.h"

namespace follow_mum {

namespace fmconstant {
inline constexpr std::string_view PREF_PREFIX = "fm";
}

class followmumsplash final : public GameLauncher {
    LaunchRules Rules() const override
    {
        return {._prefix = fmconstant::PREF_PREFIX, ._hasFirstRun = false, ._highscoreIsCoins = true};
    }
    DESCRIBE(followmumsplash, GameLauncher)
};

/// The tutorial for the first hops. If the child swipes in the wrong direction, the young don't hop. A child who has
/// finished the tutorial before can play at once.
class FollowMumTutorial final : public MiniGameTutorialManager {
public:
    void Warn();

    static inline Ref<FollowMumTutorial> _Myinstance;

private:
    void OnStart() override;
    void OnFrame() override;
    void OnIncreaseCount() override { Warningtext->Hide(); }
    void OnCompleteTutorial() override { Warningtext->Hide(); }

    // _swipe is turned to show the direction of the next hop. Its child object _hand is turned back by the same angle,
    // so that the hand stays upright.
    Needed<Object> Warningtext, _swipe;
    Ref<Object> _hand;

    DESCRIBE(FollowMumTutorial, MiniGameTutorialManager, Warningtext, _swipe, _hand)
};

enum class GameState { Prepare, Playing, Paused, PreGameOver, GameOver };

/// Begins the game, and tells the host (the app around the games) when it is over.
class GameManager final : public Component {
public:
    void StartGame();
    void PrepareGame();
    void GameOver();
    void RestartGame() { _isRestart = true; } // the next call of PrepareGame will also start the game
    void CreateNewCharacter();
    GameState State() const { return _state; }

    Event<GameState, GameState> GameStateChanged; // raised with the new state and the old one
    Needed<GameSessionController> gameSession;
    float coinFrequency = 0.1f;

    static inline Ref<GameManager> Instance;
    static inline ThisSitting<int> GameCount;

private:
    void OnCreate() override { Instance = this; }
    void OnStart() override;
    void StartNewSession();
    void SetState(GameState state);

    int _targetFrameRate = 30;
    GameState _state = GameState::Prepare;
    bool _isRestart = false;

    DESCRIBE(GameManager, Component, gameSession, coinFrequency, _targetFrameRate, CreateNewCharacter)
};

}
