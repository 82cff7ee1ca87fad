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

/// Returns an aim, in degrees, that bursts some bubbles. To make it easy, this is the middle of the widest range of
/// such aims: a slightly wrong aim still works.
float EasiestAim(const Board& board, TileInfo bubble);

/// Plays a level as a careful child would, always with the better one of the two waiting bubbles, and never with a
/// special bubble. Each shot misses its aim by up to `degreesOff`. Returns how many shots were needed to win, or `most`
/// + 1 if the level wasn't won.
int PlayCarefully(Board& board, int most, float degreesOff = 0);

}
