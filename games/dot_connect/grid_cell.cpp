#include "games/dot_connect/grid_cell.h"
#include "engine/motion/tween.h"

namespace dotconnect {

COMPONENT(GridCell);

static CellPos Beside(CellPos at, size_t side)
{
    constexpr CellPos Steps[] = {{-1, 0}, {0, 1}, {1, 0}, {0, -1}};
    return {at.row + Steps[side].row, at.col + Steps[side].col};
}

static void Paint(Shape& shape, Colour colour)
{
    shape.SetTint(colour);
    shape.Show();
}

void GridCell::Setup(const LevelData& level, CellPos at)
{
    _at = at;
    Find("Ground")->SetShown(level.At(at) != Ground::Hole);
    _block->SetShown(level.At(at) == Ground::Block);
    for (size_t side = 0; side < _borders.size(); ++side)
        _borders.at(side)->SetShown(level.At(Beside(at, side)) == Ground::Hole);
}

void GridCell::ClearLine()
{
    for (const Ref<Shape>& part : {_tint, _joint, _arms.at(0), _arms.at(1), _arms.at(2), _arms.at(3)})
        part->Hide();
    _dot->Hide();
}

void GridCell::Tint(Colour colour) { Paint(*_tint, colour); }
void GridCell::ShowLine(Colour colour) { Paint(*_joint, colour); }

void GridCell::ReachTo(CellPos neighbour, Colour colour)
{
    for (size_t side = 0; side < _arms.size(); ++side)
        if (Beside(_at, side) == neighbour)
            Paint(*_arms.at(side), colour);
}

void GridCell::ShowEnd(const LineLook& look, bool isHinted)
{
    Paint(*_dot, look._colour);
    _sign->SetPicture(look._sign);
    _hint->SetShown(isHinted);
}

void GridCell::Pop() { Tween::Punch(_dot->Owner(), 0.25f); }

}
