#pragma once
#include "games/bubble_shooter/rules/board.h"

namespace bubble_shooter {

struct Aim {
    float _degrees = 90;
    int _worth = -1000;
};

/// Returns the best aim for this bubble: the one that gets the player nearest to the level's goals. It doesn't plan
/// further shots.
Aim BestAim(const Board& board, TileInfo bubble);

/// Returns the direction in which a child can most easily burst bubbles, in degrees (90 is straight up). In this
/// direction, it matters least if the child aims a little too far to the left or right.
float EasiestAim(const Board& board, TileInfo bubble);

/// Plays a level as a careful child would, with at most `most` shots. Returns how many shots were needed to win, or
/// `most` + 1 if the level wasn't won.
///
/// Each shot uses the better one of the two waiting bubbles, and misses its aim by up to `degreesOff`. Special bubbles
/// are never used.
int PlayCarefully(Board& board, int most, float degreesOff = 0);

}
