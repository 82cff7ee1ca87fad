#pragma once
#include "games/make_ten/rules/grid.h"

namespace make_ten {

/// Finds the shortest way from one cell to another. The search spreads from the start in all directions, like a wave.
struct WaveAlgorithm {
    /// Returns the cells from `start` to `end`, including both, or no cells if there is no way. `passable` is called
    /// with the content of a cell, and returns true if the way may enter this cell.
    template <class T, class Passable>
    static std::vector<Cell> GetPath(const Grid<T>& field, Cell start, Cell end, Passable passable)
    {
        struct PathNode {
            Cell _coords;
            int _previous;
        };
        std::vector<PathNode> reached{{start, -1}};
        Grid<char> known(field.Columns(), field.Rows());
        known[start] = true;
        for (size_t i = 0; i < reached.size(); ++i) {
            if (reached[i]._coords == end) {
                std::vector<Cell> path;
                for (int node = int(i); node >= 0; node = reached[size_t(node)]._previous)
                    path.insert(path.begin(), reached[size_t(node)]._coords);
                return path;
            }
            for (const Cell next : Neighbours(field, reached[i]._coords))
                if (!known[next] && passable(field[next])) {
                    known[next] = true;
                    reached.push_back({next, int(i)});
                }
        }
        return {};
    }
};

}
