#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "templates/questions/matching/maze.h"

namespace engine {
class Line;
}

namespace matching {

class DrawGrid;

/// The lines in a maze: one for each pair, from the pair's second item to its first.
class DrawLines final : public Component {
public:
    void Paint(int pair, const Corridor& tiles); // without tiles, the line is cleared
    void ResetAllPaths();
    void UnSelectTracedPaths(int pair); // the lines of all other pairs turn pale
    Routine AutoDrawAPath(int pair);

private:
    Ref<Object> _line;
    Needed<DrawGrid> _drawGrid;
    std::array<Ref<Line>, Maze::MostPairs> _slots;

    DESCRIBE(DrawLines, Component, _line, _drawGrid)
};

}
