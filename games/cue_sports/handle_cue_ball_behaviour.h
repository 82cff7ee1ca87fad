#pragma once
#include "games/host/game_adapter.h"

namespace CueSports {

/// The billiard game: a menu, and one match at a time. Each match that the child wins is worth 100 coins.
class HandleCueBallBehaviour final : public GameAdapter {
public:
    void Load8BallGame() { LoadGame(eightBall, "8Ball"); }
    void RestartGame();  // the same match from its beginning
    void LoadMainMenu(); // these two are also bound to buttons of a match
    void AddGameWon();

    GameResult Result() const override { return {gamesWon * 100}; }

    std::string CurrentGameMode; // of the last match
    static inline Ref<HandleCueBallBehaviour> instance;

private:
    void OnCreate() override;
    void OnStart() override;
    void LoadGame(const Ref<Object>& match, std::string_view mode);
    void DestroyMatch();

    Ref<Object> MainMenu;
    Ref<Object> eightBall; // what a match is a copy of
    Ref<Object> currentGameplayObject;
    int gamesWon = 0;

    DESCRIBE(HandleCueBallBehaviour, GameAdapter, MainMenu, eightBall, RestartGame, LoadMainMenu)
};

}
