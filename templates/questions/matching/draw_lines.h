#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "templates/questions/matching/maze.h"

namespace engine {
class Line;
}

namespace matching {

class DrawGrid;

/// The lines in a maze: one for each pair, which begins at its second item.
class DrawLines final : public Component {
public:
    void Paint(int pair, const Corridor& tiles); // no tiles: no line
    void ResetAllPaths();
    void UnSelectTracedPaths(int pair); // all others turn pale
    Routine AutoDrawAPath(int pair);

private:
    Ref<Object> _line;
    Needed<DrawGrid> _drawGrid;
    std::array<Ref<Line>, Maze::MostPairs> _slots;

    DESCRIBE(DrawLines, Component, _line, _drawGrid)
};

}
