#pragma once
#include "dependencies_container.h"
#include "games/cue_sports/table/kinds.h"

namespace CueSports {

/// One side of a match.
class Player : public MatchPart {
public:
    virtual void OnTurn() {} // called when this player's turn begins

    bool isAI = false;
    BallType myType = BallType::OpenTable; // the balls that this player has to pot
    Picture _face;                         // a computer player's picture; empty for a child

private:
    DESCRIBE(Player, MatchPart)
};

class HumanPlayer final : public Player {
    DESCRIBE(HumanPlayer, Player)
};

}
