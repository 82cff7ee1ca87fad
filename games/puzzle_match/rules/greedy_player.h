#pragma once
#include "games/puzzle_match/rules/board.h"

namespace puzzle_match {

/// The tap that brings the goals nearest, without looking further ahead; none if nothing can be cleared.
std::optional<int> BestTap(const Board& board);

/// Plays on, always with the best tap. Returns the number of moves up to the win, or more than `most` if there is none
/// by then.
int PlayGreedily(Board& board, int most);

}
