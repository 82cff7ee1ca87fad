#pragma once
#include "engine/ui/devices/hand.h"
#include "templates/questions/matching/draw_grid.h"
#include "templates/questions/matching/input_handler.h"
#include "templates/questions/matching/matching_options_cell.h"
#include <algorithm>

// These functions play the matching exercise that is on the screen.
namespace matching {

// An answer to the exercise. If partners[i] is k, a line joins an item of pair i with an item of pair k. For three
// pairs, {0, 1, 2} is the right answer. {1, 0, 2} is a wrong answer, because it mixes up the pairs 0 and 1.
using Partners = std::vector<int>;

inline const MatchingOptionsCellDot* FindDot(int pair, int group)
{
    for (const MatchingOptionsCellDot& dot : All<MatchingOptionsCellDot>())
        if (dot._pair == pair && dot._group == group)
            return &dot;
    return nullptr;
}
inline Point Dot(int pair, int group)
{
    const MatchingOptionsCellDot* dot = FindDot(pair, group);
    return dot ? Hand::Middle(dot->Owner()) : Point{};
}

/// Draws all lines that are still missing, as `partners` says. If a dot's partner already has a line, the next free
/// dot is used instead. In this way, every dot gets a line.
inline void JoinDots(const Partners& partners)
{
    const int pairs = int(partners.size());
    const auto isFree = [](int pair, int group) {
        const MatchingOptionsCellDot* dot = FindDot(pair, group);
        return dot && dot->_state == DotState::unSelected;
    };
    for (int pair = 0; pair < pairs; ++pair)
        for (int turn = 0; turn < pairs && isFree(pair, 0); ++turn)
            if (const int partner = (partners[size_t(pair)] + turn) % pairs; isFree(partner, 1)) {
                Hand::Drag(Dot(pair, 0), Dot(partner, 1));
                break;
            }
}

/// Returns the shortest way from the second item of pair `from` to the first item of pair `to`. If there is no way, the
/// result is empty. Maze::CorrectPath() can't be used here, because it only knows the ways between items of the same
/// pair.
inline Corridor ShortestWay(const Maze& maze, int from, int to)
{
    std::vector<Corridor> ways{{maze.SecondItem(from)}};
    for (size_t i = 0; i < ways.size(); ++i)
        for (const Cell side : {Left, Right, Top, Bottom}) {
            Corridor way = ways[i];
            const Cell next = way.emplace_back(way.back() + side);
            if (next == maze.FirstItem(to))
                return way;
            if (maze.IsPath(next) && std::ranges::none_of(ways, [=](auto& other) { return other.back() == next; }))
                ways.push_back(std::move(way));
        }
    return {};
}

inline const DrawGrid& ShownMaze() { return *All<DrawGrid>().begin(); }

inline std::vector<Point> Way(int from, int to)
{
    const DrawGrid& grid = ShownMaze();
    std::vector<Point> points;
    for (const Cell cell : ShortestWay(grid.GetMaze(), from, to))
        points.push_back(Hand::PlaceOf(grid.Owner(), {grid.PlaceOf(cell)._x, grid.PlaceOf(cell)._y, 0}));
    return points;
}

/// Like JoinDots(), but joins the items of a maze, by drawing lines along its ways.
inline void WalkMaze(const Partners& partners)
{
    const int pairs = int(partners.size());
    const Maze& maze = ShownMaze().GetMaze();
    const auto isFree = [](Cell item) { return !(*All<InputHandler>().begin()).IsComplete(item); };
    for (int pair = 0; pair < pairs; ++pair)
        for (int turn = 0; turn < pairs && isFree(maze.SecondItem(pair)); ++turn)
            if (const int partner = (partners[size_t(pair)] + turn) % pairs; isFree(maze.FirstItem(partner))) {
                Hand::Stroke(Way(pair, partner), 3000);
                break;
            }
}

}
