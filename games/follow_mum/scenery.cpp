#include "games/follow_mum/scenery.h"
#include "games/kit/chance.h"

namespace follow_mum {

COMPONENT(EnvironmentChunkVisualController);

void EnvironmentChunkVisualController::UpdateObstacles(const EnvironmentChunk& chunk)
{
    // In this copy, a field becomes walkable as soon as an obstacle is on it. This keeps other obstacles off the field.
    EnvironmentChunk covered = chunk;
    const std::vector<Cell> cells = chunk.Cells();
    const auto lineSides = [&](const Obstacles& kinds, float chance) {
        for (const Cell cell : cells) {
            const int column = cell._x - chunk.IndexOffset._x;
            if ((column == 0 || column == chunk.Size._x - 1) && Random::Chance(chance))
                Cover(covered, cell, {{}, Up}, kinds);
        }
    };
    for (const Cell cell : cells)
        Cover(covered, cell, {{}, Right, Up, Right + Up}, _trees);
    lineSides(_fences, 0.9f);
    lineSides(_hayStacks, 0.5f);
    for (const Cell cell : cells)
        Cover(covered, cell, {Cell{}}, _bushes);
}

void EnvironmentChunkVisualController::Cover(EnvironmentChunk& covered, Cell at, const std::vector<Cell>& shape,
                                             const Obstacles& kinds)
{
    for (const Cell part : shape)
        if (!covered.IsPositionInChunk(at + part) || covered.IsWalkableAt(at + part))
            return;
    for (const Cell part : shape)
        covered.WalkableMap[covered.IndexOf(at + part)] = true;
    CopyTo(*GameKit::OneOf(kinds), &Owner(), ConvertBoardToRealWorldPos(at - covered.IndexOffset));
}

void DeferredScenery::SetActive(bool active)
{
    if (active == bool(_object))
        return;
    if (!active) {
        _pool->Return(*_object);
        _object = nullptr;
        return;
    }
    _object = &_pool->Take(_parent.Get());
    _object->SetPosition(_parentOffset + _place._position);
    _object->SetRotation(_place._turn);
    _object->SetScale(_place._scale);
}

void EnvironmentCell::SetActive(bool active)
{
    for (DeferredScenery& piece : _pieces)
        piece.SetActive(active);
}

void EnvironmentCell::SetParentOffset(Point3 offset)
{
    for (DeferredScenery& piece : _pieces)
        piece._parentOffset = offset;
}

}
