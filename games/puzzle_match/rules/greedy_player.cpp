#include "games/puzzle_match/rules/greedy_player.h"

namespace puzzle_match {

static Clearing Tap(Board& board, int cell)
{
    return board.At(cell)._booster ? board.DestroyBooster(cell) : board.DestroyBlock(cell);
}

static int Worth(const Board& before, const Board& after, const Clearing& clearing)
{
    int worth = int(clearing._tiles.size());
    for (const AnyGoal& goal : before.level.goals)
        if (const auto was = before.gameState.ProgressOf(goal); !was._name.empty() && was._reached < was._target)
            worth += 100 * (after.gameState.ProgressOf(goal)._reached - was._reached) / was._target;
    for (const Clearing::Taken& taken : clearing._tiles)
        for (int above = taken._cell; above >= 0; above -= before.level.width)
            worth += before.At(above).Is(BlockType::Collectable) ? 8 : 0;
    return worth;
}

std::optional<int> BestTap(const Board& board)
{
    Board bare = board; // without the level's tiles, which are slow to copy
    bare.level.tiles.clear();
    std::optional<int> best;
    std::vector<bool> isTried(size_t(board.Count()));
    for (int cell = 0, most = 0; cell < board.Count(); ++cell) {
        if (isTried[size_t(cell)] || !board.CanTap(cell))
            continue;
        const Cells group = board.GetMatches(cell);
        if (group.empty() && !board.At(cell)._booster)
            continue;
        for (const int member : group)
            isTried[size_t(member)] = true;
        Board after = bare;
        if (const int worth = Worth(board, after, Tap(after, cell)); worth > most) {
            most = worth;
            best = cell;
        }
    }
    return best;
}

int PlayGreedily(Board& board, int most)
{
    int moves = 0;
    while (!board.IsWon() && ++moves <= most) {
        if (const std::optional<int> cell = BestTap(board))
            Tap(board, *cell);
        else
            board.RegenerateLevel();
        do
            board.ApplyGravity();
        while (!board.CheckForCollectables()._tiles.empty());
    }
    return moves;
}

}
