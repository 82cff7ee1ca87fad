#pragma once
#include "engine/scene/needed.h"
#include "games/follow_mum/cell.h"

namespace follow_mum {

/// One rectangular part of the grid. The way through it leads up, left or right.
struct EnvironmentChunk {
    Cell Size, IndexOffset, ForwardVector = Up;
    std::vector<bool> WalkableMap;
    Ref<Object> _visualizer; // null once the chunk is far behind

    Cell RightVector() const { return {ForwardVector._y, -ForwardVector._x}; }
    bool IsPositionInChunk(Cell cell) const;
    size_t IndexOf(Cell cell) const { return size_t((cell._x - IndexOffset._x) * Size._y + cell._y - IndexOffset._y); }
    bool IsWalkableAt(Cell cell) const { return WalkableMap[IndexOf(cell)]; }
    std::vector<Cell> Cells() const; // column by column
    void DisableVisualizer() const;
};

enum class TurnType { VerToVer, VerToLeft, VerToRight, LeftToVer, RightToVer, LeftToLeft, RightToRight };

/// Makes the next chunk. There are never any obstacles in its middle; most of them are near its sides.
class EnvironmentChunkBuilder final : public Component {
public:
    EnvironmentChunk Build(const EnvironmentChunk* previous) const;

private:
    using Sceneries = std::vector<Ref<Object>>;
    void OnCreate() override { _noiseOffset = {Random::Number(), Random::Number()}; }
    bool IsOpen(const EnvironmentChunk& chunk, Cell cell) const;
    const Sceneries& SceneriesFor(TurnType turn) const;

    Needed<Object> _container;
    int _chunkUnitSize = 6;
    float _obstacleThreshold = 0.5f, _obstacleNoiseScale = 100;
    Cell _chunkDimension{1, 6};
    Sceneries _verticalChunkPrefabs, _horizontalChunkPrefabs, _toLeftChunkPrefabs, _toRightChunkPrefabs,
        _fromLeftChunkPrefabs, _fromRightChunkPrefabs;
    Point _noiseOffset;

    DESCRIBE(EnvironmentChunkBuilder, Component, _container, _chunkUnitSize, _obstacleThreshold, _obstacleNoiseScale,
             _chunkDimension, _verticalChunkPrefabs, _horizontalChunkPrefabs, _toLeftChunkPrefabs, _toRightChunkPrefabs,
             _fromLeftChunkPrefabs, _fromRightChunkPrefabs)
};

/// The grid. It consists of chunks, and a new one can always be added, so it never ends. Mum and her young can only
/// stand on fields that are in a chunk.
class EnvironmentManager final : public Component {
public:
    void GenerateNextChunk();
    void DisableChunks(int maxIndex); // removes the scenery of all chunks with an index below maxIndex
    void Clear();

    int GetChunkIndex(Cell cell) const; // -1 if the cell isn't in any chunk
    bool IsWalkableCeil(Cell cell) const;
    Cell GetUpDir(Cell cell) const;
    Cell GetRightDir(Cell cell) const;

    std::vector<EnvironmentChunk> GeneratedChunks;

private:
    const EnvironmentChunk* ChunkAt(Cell cell) const;
    Needed<EnvironmentChunkBuilder> _chunkBuilder;

    DESCRIBE(EnvironmentManager, Component, _chunkBuilder)
};

}
