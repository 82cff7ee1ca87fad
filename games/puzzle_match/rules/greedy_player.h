#pragma once
#include "games/puzzle_match/rules/board.h"

namespace puzzle_match {

/// Finds the best next tap, and returns its cell. The best tap is the one that helps most to reach the level's goals.
/// Later taps aren't considered. Returns none if no tap clears anything.
std::optional<int> BestTap(const Board& board);

/// Taps what BestTap returns, again and again, until the level is won. Returns the number of moves. `most` is the
/// limit: if the level isn't won after that many moves, the function gives up and returns `most` + 1.
int PlayGreedily(Board& board, int most);

}
