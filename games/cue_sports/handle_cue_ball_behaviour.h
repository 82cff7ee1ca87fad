#pragma once
#include "games/host/base_game_behaviour.h"

class GameHeader;

namespace CueSports {

/// The billiard game: a menu, and one match at a time. Each match that the child wins is worth 100 coins.
class HandleCueBallBehaviour final : public BaseGameBehaviour {
public:
    void Load8BallGame() { LoadGame(eightBall, "8Ball"); }
    void RestartGame();  // the same match from its beginning
    void LoadMainMenu(); // these two are also bound to buttons of a match
    void SwitchHud();    // from the splash's header to that of play
    void ExitPopup();
    void OnSettingsClick();
    void AddGameWon();

    void Populate() override;
    void StopGameTimeUp() override { TriggerTimeOutPopup(); }

    std::string CurrentGameMode; // of the last match
    static inline Ref<HandleCueBallBehaviour> instance;

private:
    void OnCreate() override;
    void OnStart() override;
    void LoadGame(const Ref<Object>& match, std::string_view mode);
    void DestroyMatch();
    void AskToQuit(Action quit);
    int Coins() const { return gamesWon * 100; }

    Ref<Object> MainMenu;
    Ref<Object> eightBall; // what a match is a copy of
    Ref<Object> currentGameplayObject;
    Ref<GameHeader> gamePlayHeader;
    int gamesWon = 0;

    DESCRIBE(HandleCueBallBehaviour, BaseGameBehaviour, MainMenu, eightBall, RestartGame, LoadMainMenu)
};

}
