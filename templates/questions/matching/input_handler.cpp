#include "templates/questions/matching/input_handler.h"
#include "engine/ui/finger_way.h"
#include "templates/questions/matching/draw_grid.h"
#include "templates/questions/matching/draw_lines.h"
#include <algorithm>

namespace matching {

COMPONENT(InputHandler);

void InputHandler::HearDown(const PointerEvent& event)
{
    _finger = event.PlaceOn(_drawGrid->Owner());
    const Placeable* item = event._hit ? event._hit->GetAbove<Placeable>() : nullptr;
    if (item)
        ItemPressed.Raise(item->_data->Key());
    std::optional<Cell> cell = item ? item->_cell : _drawGrid->ItemNear(_finger, Maze::LastColumn);
    if (!cell)
        cell = _drawGrid->PathNear(_finger);
    const bool beginsLine = cell && cell->_column == Maze::LastColumn;
    if (!beginsLine)
        return KeepFinger(false);

    _pair = *_drawGrid->GetMaze().PairAt(*cell);
    _drawLines->UnSelectTracedPaths(_pair);
    if (!IsComplete(*cell))
        _traced = {*cell};
}

bool InputHandler::BeginsAt(Point screen) const
{
    const Point place = Pointers::PlaceOn(_drawGrid->Owner(), screen);
    const std::optional<Cell> item = _drawGrid->ItemNear(place, Maze::LastColumn);
    return item && !IsComplete(*item);
}

/// Visits every tile on the finger's way, as a quick finger crosses several in one frame.
void InputHandler::HearHeld(const PointerEvent& event)
{
    const Point from = _finger;
    _finger = event.PlaceOn(_drawGrid->Owner());
    const int steps = 1 + int(3 * Length(_finger - from) / _drawGrid->TileSize());
    for (int step = 1; step <= steps && !_traced.empty(); ++step) {
        const Point place = Lerp(from, _finger, float(step) / float(steps));
        if (const auto cell = _drawGrid->PathNear(place); cell && !OnlyBrushesItem(place, *cell))
            Approach(*cell);
    }
}

/// Returns true if the finger has reached only the right half of an item in the first column. A finger that follows the
/// path beside these items easily touches them by mistake. Such a touch counts only if the finger is lifted there.
bool InputHandler::OnlyBrushesItem(Point place, Cell cell) const
{
    return cell._column == 0 && place._x > _drawGrid->PlaceOf(cell)._x;
}

void InputHandler::HearUp(const PointerEvent& event)
{
    if (!_traced.empty() && !event._cancelled)
        LetGo(event._over.Get());
    if (_traced.empty())
        return;
    _traced.clear();
    _drawLines->Paint(_pair, _traced);
}

/// Joins the line to an item if the finger was lifted just before the item. Doesn't do so where the path also leads up
/// or down, because the child may have been on the way to another item.
void InputHandler::LetGo(const Object* under)
{
    if (const auto cell = _drawGrid->PathNear(_finger))
        Approach(*cell);
    const auto isPath = [this](Cell side) { return _drawGrid->GetMaze().IsPath(_traced.back() + side); };
    if (_traced.empty() || isPath(Top) || isPath(Bottom))
        return;
    const Placeable* item = under ? under->GetAbove<Placeable>() : nullptr;
    if (const auto cell = item ? item->_cell : _drawGrid->ItemNear(_finger, 0))
        Approach(*cell);
}

/// Extends the line to this tile if the tile is next to the line's end. If the finger moved there diagonally, the line
/// gets the tile at the corner first.
void InputHandler::Approach(Cell cell)
{
    if (!CanEnter(cell))
        return;
    const Cell last = _traced.back();
    if (std::abs(cell._row - last._row) == 1 && std::abs(cell._column - last._column) == 1)
        for (const Cell corner : {Cell{last._row, cell._column}, Cell{cell._row, last._column}})
            if (_traced.back() == last && corner._column > 0 && CanEnter(corner))
                OnPathDrag(corner);
    if (StepsBetween(_traced.back(), cell) != 1)
        return;
    OnPathDrag(cell);
    if (cell._column == 0)
        OnPathFinished(cell);
}

/// Going back shortens the line.
void InputHandler::OnPathDrag(Cell cell)
{
    _traced.erase(std::ranges::find(_traced, cell), _traced.end());
    _traced.push_back(cell);
    _drawLines->Paint(_pair, _traced);
}

void InputHandler::OnPathFinished(Cell end)
{
    _complete.insert(_complete.end(), {_traced.front(), end});
    _traced.clear();
    PathFinished.Raise(_drawGrid->GetMaze().PairAt(end) == _pair);
}

bool InputHandler::CanEnter(Cell cell) const
{
    return _drawGrid->GetMaze().IsPath(cell) && cell._column != Maze::LastColumn && !IsComplete(cell);
}

bool InputHandler::IsComplete(Cell item) const { return std::ranges::count(_complete, item) > 0; }

}
