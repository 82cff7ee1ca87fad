#include "games/pipes/board.h"
#include "engine/draw/shape.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include <cmath>
#include <set>

namespace pipes {

COMPONENT(GridCell);
COMPONENT(Board);

void GridCell::Init(const PipesManager::Pipe* kind)
{
    _kind = kind;
    _piece->SetShown(kind);
    if (kind)
        pipe = kind->openings;
    SetConnected(false);
}

void GridCell::CreateWheel(bool isSource)
{
    _isFixed = true;
    (isSource ? _source : _destination)->Show();
}

void GridCell::HearDown(const PointerEvent&)
{
    if (pipe && !_isFixed)
        _pressed.Raise();
    else if (_isFixed)
        Tween::Punch(_source->IsOn() ? *_source : *_destination);
}

void GridCell::DelayedRotation()
{
    Owner().MoveLast(); // it grows over its neighbours
    _piece->SetScale(clickScale);
    pipe->RotatePaths();
    _angle = _targetAngle;
    _targetAngle -= 90;
}

void GridCell::SetConnected(bool isConnected)
{
    _isConnected = isConnected;
    _flower->SetShown(isConnected);
    if (_kind)
        _piece->Get<Image>()->SetPicture(isConnected ? _kind->connectSprite : _kind->sprite);
}

void GridCell::OnFrame()
{
    if (_angle == _targetAngle)
        return;
    const float part = _angle - _targetAngle < 0.1f ? 1 : std::min(1.f, Time::Frame() * lerpSpeed);
    _angle = part == 1 ? _targetAngle : Lerp(_angle, _targetAngle, part);
    _piece->SetAngle(_angle);
    _piece->SetScale(Lerp(_piece->Scale()._x, 1, part));
}

void Board::BuildTheGrid(const LevelsManager& mission, const Level& level)
{
    _rows = mission.numberOfRows;
    _columns = mission.numberOfCols;
    _paths = level.paths;
    Log("Setting up the Grid {}x{}", _rows, _columns);
    const float side = std::min(Owner().Size()._x / float(_columns), Owner().Size()._y / float(_rows));
    for (int index = 0; index < _rows * _columns; ++index) {
        const int row = index / _columns, column = index % _columns;
        const Level::Cell& described = level.cells.at(size_t(index));
        Object& cell = Copy(*gridCellPrefab, &Owner());
        cell._name = Name("GridCell-" + std::to_string(index));
        cell.SetSize({side, side});
        cell.SetAnchored(Point{float(column) - float(_columns - 1) / 2, float(_rows - 1) / 2 - float(row)} * side);
        Shape& ground = *cell.Get<Shape>();
        ground.SetColour((row + column) % 2 ? mission.secondGridCellBackground : mission.firstGridCellBackground);
        ground.SwitchOn(described.enableBackground);
        GridCell& gridCell = *gridCells.emplace_back(cell.Get<GridCell>());
        gridCell.Init(GridUtil::GetPipeByIdentifier(described.pipeIdentifier));
        gridCell._pressed.Add(this, [this, index] { _pipePressed.Raise(index); });
    }
    ZoomToTheBed(level, side);
    for (const Level::Path& path : _paths) {
        GridCell& source = *gridCells.at(size_t(path.sourceIndex));
        source.CreateWheel(true);
        gridCells.at(size_t(path.destinationIndex))->CreateWheel(false);
        Copy(*rotateHint, &source.Owner()).DestroyAfter(2);
    }
}

/// Zooms in on the part of the grid that the level uses, because early levels use only the middle. The bed is the frame
/// around the grid.
void Board::ZoomToTheBed(const Level& level, float side)
{
    Point reach{side / 2, side / 2};
    for (size_t index = 0; index < gridCells.size(); ++index)
        if (const Point at = gridCells[index]->Owner().Anchored();
            level.cells.at(index).enableBackground || gridCells[index]->pipe)
            reach = {std::max(reach._x, std::abs(at._x) + side / 2), std::max(reach._y, std::abs(at._y) + side / 2)};
    const Point room = Owner().Size();
    const float zoom = std::min(room._x / reach._x, room._y / reach._y) / 2;
    Object& bed = *Owner().Parent();
    bed.SetSize(bed.Size() - room + reach * 2 * zoom);
    Owner().SetScale(zoom);
}

bool Board::CheckLevelComplete()
{
    GridUtil::GridCells openings;
    for (const Ref<GridCell>& cell : gridCells)
        openings.push_back(cell->pipe);
    std::set<int> wet;
    bool isComplete = !_paths.empty();
    for (const Level::Path& path : _paths) {
        const GridUtil::HashPath reached =
            GridUtil::FindPath(openings, path.sourceIndex, path.destinationIndex, _rows, _columns, true);
        isComplete &= !GridUtil::GetGridPath(reached, path.sourceIndex, path.destinationIndex).empty();
        wet.insert(path.sourceIndex);
        for (const auto& [cell, origin] : reached)
            wet.insert(cell);
    }
    for (size_t cell = 0; cell < gridCells.size(); ++cell)
        gridCells[cell]->SetConnected(wet.contains(int(cell)));
    return isComplete;
}

}
