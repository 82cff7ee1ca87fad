#pragma once
#include "engine/scene/needed.h"
#include "games/cue_sports/table/kinds.h"

namespace CueSports {

/// Asks who plays, then which game, and then begins the match.
class UIMainMenu final : public Component {
public:
    // The buttons call these two functions.
    void ChoosePlayers(GameMode mode);
    void LoadGameScene(CueMatch match);

private:
    Needed<Object> pnlSelectGameType, pnlSnookerOptions;
    DESCRIBE(UIMainMenu, Component, pnlSelectGameType, pnlSnookerOptions, ChoosePlayers, LoadGameScene)
};

}
