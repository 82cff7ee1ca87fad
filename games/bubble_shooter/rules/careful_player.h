#pragma once
#include "games/bubble_shooter/rules/board.h"

namespace bubble_shooter {

struct Aim {
    float _degrees = 90;
    int _worth = -1000;
};

/// Where this bubble brings the goals nearest, without looking further ahead.
Aim BestAim(const Board& board, TileInfo bubble);

/// Degrees, in the middle of the widest range that bursts some, so that a finger beside it does so, too.
float EasiestAim(const Board& board, TileInfo bubble);

/// Shoots the better of two bubbles each time, and no special ones. Gives the shots up to the win, or more than `most`.
/// A child's finger is up to so many degrees off.
int PlayCarefully(Board& board, int most, float degreesOff = 0);

}
