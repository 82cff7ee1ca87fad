#include "games/follow_mum/environment.h"
#include "games/follow_mum/scenery.h"
#include "games/kit/chance.h"
#include <cmath>

namespace follow_mum {

COMPONENT(EnvironmentChunkBuilder);
COMPONENT(EnvironmentManager);

// ---- one chunk ----

bool EnvironmentChunk::IsPositionInChunk(Cell cell) const
{
    const Cell own = cell - IndexOffset;
    return own._x >= 0 && own._y >= 0 && own._x < Size._x && own._y < Size._y;
}

std::vector<Cell> EnvironmentChunk::Cells() const
{
    std::vector<Cell> cells;
    for (int x = 0; x < Size._x; ++x)
        for (int y = 0; y < Size._y; ++y)
            cells.push_back(IndexOffset + Cell{x, y});
    return cells;
}

void EnvironmentChunk::DisableVisualizer() const
{
    if (_visualizer)
        _visualizer->Destroy();
}

// ---- the next chunk ----

static TurnType TurnBetween(Cell before, Cell now)
{
    if (before == Up)
        return now == Right ? TurnType::VerToRight : now == Left ? TurnType::VerToLeft : TurnType::VerToVer;
    if (before == Right)
        return now == Up ? TurnType::RightToVer : TurnType::RightToRight;
    return now == Up ? TurnType::LeftToVer : TurnType::LeftToLeft;
}

static Cell CornerAfter(const EnvironmentChunk& previous, TurnType turn, Cell size)
{
    if (previous.ForwardVector != Up)
        return previous.IndexOffset + Cell{previous.ForwardVector == Left ? -size._x : previous.Size._x, 0};
    return previous.IndexOffset + Cell{turn == TurnType::VerToLeft ? previous.Size._x - size._x : 0, previous.Size._y};
}

static float FromCentreLine(const EnvironmentChunk& chunk, Cell cell)
{
    const Cell across = chunk.RightVector();
    return std::abs(float(Along(cell - chunk.IndexOffset, across)) - float(Along(chunk.Size, across)) / 2);
}

bool EnvironmentChunkBuilder::IsOpen(const EnvironmentChunk& chunk, Cell cell) const
{
    const float halfWidth = std::abs(float(Along(chunk.Size, chunk.RightVector()))) / 2;
    const Point at = Point{float(cell._x), float(cell._y)} / _obstacleNoiseScale + _noiseOffset;
    return FromCentreLine(chunk, cell) / halfWidth * Random::Noise(at._x, at._y) < _obstacleThreshold;
}

const EnvironmentChunkBuilder::Sceneries& EnvironmentChunkBuilder::SceneriesFor(TurnType turn) const
{
    switch (turn) {
    case TurnType::VerToVer: return _verticalChunkPrefabs;
    case TurnType::VerToLeft: return _toLeftChunkPrefabs;
    case TurnType::VerToRight: return _toRightChunkPrefabs;
    case TurnType::LeftToVer: return _fromRightChunkPrefabs;
    case TurnType::RightToVer: return _fromLeftChunkPrefabs;
    default: return _horizontalChunkPrefabs;
    }
}

EnvironmentChunk EnvironmentChunkBuilder::Build(const EnvironmentChunk* previous) const
{
    EnvironmentChunk chunk;
    chunk.Size = _chunkDimension * _chunkUnitSize;
    TurnType turn = TurnType::VerToVer;
    if (previous) {
        std::vector<Cell> ways{Up, Right, Left};
        std::erase(ways, -previous->ForwardVector);
        chunk.ForwardVector = GameKit::OneOf(ways);
        if (chunk.ForwardVector != Up)
            std::swap(chunk.Size._x, chunk.Size._y);
        turn = TurnBetween(previous->ForwardVector, chunk.ForwardVector);
        chunk.IndexOffset = CornerAfter(*previous, turn, chunk.Size);
    }

    // If the path turns here, the middle lane of the previous chunk continues straight across this chunk. The lane is
    // three fields wide and has no obstacles.
    const bool turns = previous && previous->ForwardVector != chunk.ForwardVector;
    for (const Cell cell : chunk.Cells())
        chunk.WalkableMap.push_back((turns && FromCentreLine(*previous, cell) <= 1) || IsOpen(chunk, cell));

    Object& scenery =
        CopyTo(*GameKit::OneOf(SceneriesFor(turn)), _container.Get(), ConvertBoardToRealWorldPos(chunk.IndexOffset));
    scenery.Get<EnvironmentChunkVisualController>()->UpdateObstacles(chunk);
    chunk._visualizer = &scenery;
    return chunk;
}

// ---- all chunks ----

void EnvironmentManager::GenerateNextChunk()
{
    GeneratedChunks.push_back(_chunkBuilder->Build(GeneratedChunks.empty() ? nullptr : &GeneratedChunks.back()));
}

void EnvironmentManager::DisableChunks(int maxIndex)
{
    for (int i = 0; i < maxIndex; ++i)
        GeneratedChunks[size_t(i)].DisableVisualizer();
}

void EnvironmentManager::Clear()
{
    DisableChunks(int(GeneratedChunks.size()));
    GeneratedChunks.clear();
}

int EnvironmentManager::GetChunkIndex(Cell cell) const
{
    // Searches from the end, because mum and her young are in one of the last chunks.
    int index = int(GeneratedChunks.size()) - 1;
    while (index >= 0 && !GeneratedChunks[size_t(index)].IsPositionInChunk(cell))
        --index;
    return index;
}

const EnvironmentChunk* EnvironmentManager::ChunkAt(Cell cell) const
{
    const int index = GetChunkIndex(cell);
    return index < 0 ? nullptr : &GeneratedChunks[size_t(index)];
}

bool EnvironmentManager::IsWalkableCeil(Cell cell) const
{
    const EnvironmentChunk* chunk = ChunkAt(cell);
    return chunk && chunk->IsWalkableAt(cell);
}

Cell EnvironmentManager::GetUpDir(Cell cell) const
{
    const EnvironmentChunk* chunk = ChunkAt(cell);
    return chunk ? chunk->ForwardVector : Up;
}

Cell EnvironmentManager::GetRightDir(Cell cell) const
{
    const EnvironmentChunk* chunk = ChunkAt(cell);
    return chunk ? chunk->RightVector() : Right;
}

}
