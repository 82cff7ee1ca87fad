#pragma once
#include "games/puzzle_match/rules/board.h"

namespace puzzle_match {

/// Returns the cell to tap that brings the child closest to the goals, without looking further ahead. Returns none if
/// no tap clears anything.
std::optional<int> BestTap(const Board& board);

/// Plays on with the best tap each time. Returns the number of moves up to the win. If `most` moves aren't enough,
/// returns a larger number than `most`.
int PlayGreedily(Board& board, int most);

}
