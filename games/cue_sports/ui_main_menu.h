#pragma once
#include "engine/scene/needed.h"
#include "games/cue_sports/table/kinds.h"

namespace CueSports {

/// Asks who plays and then which game, and begins the match. Both operations are bound to the buttons of its panels.
class UIMainMenu final : public Component {
public:
    void ChoosePlayers(GameMode mode);
    void LoadGameScene(CueMatch match);

private:
    Needed<Object> pnlSelectGameType, pnlSnookerOptions;
    DESCRIBE(UIMainMenu, Component, pnlSelectGameType, pnlSnookerOptions, ChoosePlayers, LoadGameScene)
};

}
