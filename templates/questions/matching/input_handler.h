#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/pointer.h"
#include "templates/questions/matching/maze.h"

namespace matching {

class DrawGrid;
class DrawLines;

/// Follows a finger through the maze, tile by tile, from an item of the last column to an item of the first column.
class InputHandler final : public Component, public HearsDown, public HearsHeld, public HearsUp, public BeginsHere {
public:
    Event<std::string> ItemPressed; // passes the item's key
    Event<bool> PathFinished;       // passes true if the path ended at the right item
    bool IsComplete(Cell item) const;

private:
    void HearDown(const PointerEvent& event) override;
    void HearHeld(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;
    bool BeginsAt(Point screen) const override;

    void Approach(Cell cell);
    void OnPathDrag(Cell cell);
    void OnPathFinished(Cell end);
    bool OnlyBrushesItem(Point place, Cell cell) const;
    void LetGo(const Object* under);
    bool CanEnter(Cell cell) const;

    Needed<DrawGrid> _drawGrid;
    Needed<DrawLines> _drawLines;
    Corridor _traced; // the tiles of the line that the child is drawing; empty if there is none
    int _pair = 0;    // the pair whose line the child is drawing
    Point _finger;    // where the finger is, in the grid's coordinates
    std::vector<Cell> _complete;

    DESCRIBE(InputHandler, Component, _drawGrid, _drawLines)
};

}
