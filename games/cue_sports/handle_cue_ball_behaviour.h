#pragma once
#include "engine/scene/needed.h"
#include "games/cue_sports/table/kinds.h"
#include "games/host/game_adapter.h"
#include <optional>

namespace CueSports {

/// The billiard game: a menu, and one match at a time. Each match that the child wins is worth 100 coins.
class HandleCueBallBehaviour final : public GameAdapter {
public:
    void LoadGame(CueMatch match);
    void RestartGame();  // starts the same match again from its beginning
    void LoadMainMenu(); // also removes the match, even if it isn't over
    void AddGameWon();

    GameResult Result() const override { return {gamesWon * 100}; }

    std::optional<CueMatch> CurrentGameMode; // the kind of the present match, or of the last one
    static inline Ref<HandleCueBallBehaviour> instance;

private:
    void OnCreate() override;
    void OnStart() override;
    Routine EndMatch(bool isOnesWin);
    void DestroyMatch();

    Needed<Object> MainMenu;
    std::vector<Ref<Object>> _matches; // the originals to copy, one for each CueMatch
    Ref<Object> currentGameplayObject;
    Ref<Job> _ending;
    int gamesWon = 0;

    DESCRIBE(HandleCueBallBehaviour, GameAdapter, MainMenu, _matches, RestartGame, LoadMainMenu)
};

}
