#pragma once
#include "games/bubble_shooter/rules/board.h"

namespace bubble_shooter {

struct Aim {
    float _degrees = 90;
    int _worth = -1000;
};

/// The best aim for this bubble: the one that gets nearest to the level's goals, without planning further shots.
Aim BestAim(const Board& board, TileInfo bubble);

/// An aim, in degrees, that bursts some bubbles. It is the middle of the widest range that does, so that a slightly
/// wrong aim works, too.
float EasiestAim(const Board& board, TileInfo bubble);

/// Plays with the better of two bubbles each time, and no special ones. Returns how many shots the win took, or
/// `most` + 1 if there was none. Each shot misses its aim by up to `degreesOff`, like a child's.
int PlayCarefully(Board& board, int most, float degreesOff = 0);

}
