#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "templates/questions/matching/maze.h"

namespace engine {
class Line;
}

namespace matching {

class DrawGrid;

/// Draws the lines in a maze: one for each pair of items. Like Arabic writing, a line runs from right to left: it
/// begins at the pair's second item, on the right side of the maze.
class DrawLines final : public Component {
public:
    /// Draws the pair's line along these tiles; removes the line if there are none.
    void Paint(int pair, const Corridor& tiles);
    void ResetAllPaths();
    void UnSelectTracedPaths(int pair); // makes all lines pale, except this pair's line
    Routine AutoDrawAPath(int pair);

private:
    Ref<Object> _line;
    Needed<DrawGrid> _drawGrid;
    std::array<Ref<Line>, Maze::MostPairs> _slots;

    DESCRIBE(DrawLines, Component, _line, _drawGrid)
};

}
