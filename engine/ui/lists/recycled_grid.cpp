#include "engine/ui/groups.h"
#include "engine/ui/lists/recycled.h"
#include "engine/ui/lists/scroll_view.h"
#include <algorithm>
#include <cmath>

namespace engine {

static Object& CellsIn(Object& row)
{
    Object* cells = row.Find("Cells");
    return cells ? *cells : row;
}

int RecycledGrid::CellsInRow() const
{
    if (_columns > 0)
        return _columns;
    const float cell = _cell ? _cell->Size()._x + _cellSpacing : 0;
    return cell > 0 ? std::max(int((Scroll()._content->Size()._x + _cellSpacing + 0.5f) / cell), 1) : 1;
}

float RecycledGrid::ExpectedSize() const
{
    if (_row || !_cell)
        return RecycledList::ExpectedSize();
    return IsUpright() ? _cell->Size()._y : _cell->Size()._x;
}

float RecycledGrid::Breadth() const
{
    const Point size = Scroll()._content->Size();
    return IsUpright() ? size._x : size._y;
}

void RecycledGrid::OnFrame()
{
    if (!_cells || std::abs(Breadth() - _breadth) < 1)
        return;
    const double position = Position();
    DropRows();
    ShowAgain();
    SetPosition(position);
}

void RecycledGrid::ShowAgain() { SetCellCount(_cells); }

void RecycledGrid::SetCellCount(int count)
{
    _cells = std::max(count, 0);
    _breadth = Breadth();
    const int inRow = CellsInRow();
    SetCount((_cells + inRow - 1) / inRow);
}

void RecycledGrid::ScrollToCell(int cell, float seconds, float viewPart, float part)
{
    ScrollTo(cell / CellsInRow(), seconds, viewPart, part);
}

Object* RecycledGrid::ShownCell(int index) const
{
    Object* row = index >= 0 && index < _cells ? ShownRow(index / CellsInRow()) : nullptr;
    return row ? &CellsIn(*row).Child(index % CellsInRow()) : nullptr;
}

void RecycledGrid::RowMade(Object& row)
{
    Object& cells = CellsIn(row);
    if (!_row) { // a plain row, as high as its cells
        const Point size = _cell ? _cell->Size() : Point{};
        row.SetRect({{0, 1}, {1, 1}, {0.5f, 1}, {}, {0, size._y}});
        row.Add<Row>()._spacing = _cellSpacing;
    }
    for (int i = CellsInRow(); i > 0 && _cell; --i)
        CellMade(Copy(*_cell, &cells), row);
}

void RecycledGrid::FillRow(Object& row, int index)
{
    Object& cells = CellsIn(row);
    const int inRow = CellsInRow(), first = index * inRow;
    for (int i = 0; i < inRow && i < int(cells.ChildCount()); ++i) {
        Object& cell = cells.Child(i);
        cell.SetShown(first + i < _cells);
        if (first + i < _cells)
            FillCell(cell, first + i);
    }
}

void RecycledGrid::BeforeReuse(Object& row, int index)
{
    Object& cells = CellsIn(row);
    const int inRow = CellsInRow(), first = index * inRow;
    for (int i = 0; i < inRow && i < int(cells.ChildCount()) && first + i < _cells; ++i)
        BeforeCellReuse(cells.Child(i), first + i);
}

}
