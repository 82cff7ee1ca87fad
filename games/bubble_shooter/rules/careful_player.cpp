#include "games/bubble_shooter/rules/careful_player.h"
#include <algorithm>
#include <set>

namespace bubble_shooter {

static int Worth(const Board& board, TileInfo bubble, const Flight& flight)
{
    Board after = board;
    int worth = 10 * int(after.Land(bubble, *flight._landing, flight._touched)._steps.size());
    for (const LevelGoal& goal : board.Goals)
        if (const int had = board.State.Collected(goal); had < goal.Amount)
            worth += 300 * (after.State.Collected(goal) - had) / goal.Amount;
    for (const Cell beside : board.Neighbours(*flight._landing))
        worth += board.At(beside).Is(BubbleKind::Color, bubble.Type) ? 5 : -1;
    return worth;
}

Aim BestAim(const Board& board, TileInfo bubble)
{
    Aim best;
    std::set<Cell> tried;
    for (int step = 0; step < 45; ++step) { // from straight up outwards
        const float degrees = 90 + float(step % 2 ? step + 1 : -step) * 1.5f;
        const Flight flight = board.Trace(DirectionOf(degrees));
        if (!flight._landing || !tried.insert(*flight._landing).second)
            continue;
        if (const int worth = Worth(board, bubble, flight); worth > best._worth)
            best = {degrees, worth};
    }
    return best;
}

float EasiestAim(const Board& board, TileInfo bubble)
{
    constexpr int Steepness = 30; // degrees to each side
    float middle = 90;
    for (int degrees = 90 - Steepness, width = 0, widest = 0; degrees <= 90 + Steepness; ++degrees) {
        const Flight flight = board.Trace(DirectionOf(float(degrees)));
        Board after = board;
        const bool bursts = flight._landing && !after.Land(bubble, *flight._landing, flight._touched)._steps.empty();
        width = bursts ? width + 1 : 0;
        if (width > widest) {
            widest = width;
            middle = float(degrees) - float(width - 1) / 2;
        }
    }
    return middle;
}

int PlayCarefully(Board& board, int most, float degreesOff)
{
    int shots = 0;
    for (TileInfo first = board.RandomBubble(); !board.IsWon() && ++shots <= most;) {
        TileInfo second = board.RandomBubble();
        Aim aim = BestAim(board, first);
        if (const Aim other = BestAim(board, second); other._worth > aim._worth) {
            aim = other;
            std::swap(first, second);
        }
        if (degreesOff > 0)
            aim._degrees += Random::Number(-degreesOff, degreesOff);
        if (const Flight flight = board.Trace(DirectionOf(aim._degrees)); flight._landing)
            board.Land(first, *flight._landing, flight._touched);
        first = second;
    }
    return shots;
}

}
