#pragma once
#include "engine/core.h"
#include <optional>

namespace block_puzzle {

enum class LevelType : uint8_t { Square, Triangle, Hexagon };
enum class HexagonOrientation : uint8_t { Vertical, Horizontal };
/// In this order: no cell, a cell that no shape may cover, and a cell that has to be covered.
enum class CellType : uint8_t { Blank, Block, Normal };

/// Column and row; row 0 is the top one.
struct CellPos {
    int x = 0, y = 0;
    bool IsFlipped() const { return (x + y) % 2 != 0; } // a triangle here points down
    bool operator==(const CellPos&) const = default;
};

/// Reads numbers separated by commas. Returns nothing if the text contains anything else.
std::optional<std::vector<int>> ReadNumbers(std::string_view text);

struct LevelData {
    struct Shape {
        std::vector<CellPos> cellPositions; // its cells in the solution, row by row
        CellPos Anchor() const { return cellPositions.front(); }
    };

    /// Reads "timestamp,type,True or False,rows,columns," and a number for each cell: 0 blank, 1 block, others name a
    /// shape. True stands for horizontal hexagons.
    [[nodiscard]] bool ParseLevelFile(std::string_view text);

    std::string Id() const { return PackId + "_" + std::to_string(LevelIndex); }
    CellType TypeAt(CellPos cell) const; // Blank outside
    Point TileSize(Point area, float maxCellSize) const;
    Point TilePosition(CellPos cell, Point tileSize) const;
    /// The cells that a shape covers when its anchor is on the target.
    std::vector<CellPos> GetShapeGridTiles(const Shape& shape, CellPos target) const;

    std::string PackId;
    int LevelIndex = 0;
    std::string timestamp;
    LevelType levelType{};
    HexagonOrientation hexagonOrientation{};
    int yCells = 0, xCells = 0;
    std::vector<CellType> gridCellTypes; // row after row
    std::vector<Shape> shapes;
};

/// How far the child has got within a level.
struct LevelSaveData {
    std::string timestamp;
    std::vector<std::optional<CellPos>> placedCellPositions; // of each shape's anchor; none while it is in the tray
    std::vector<int> hintsPlaced;
};

bool CanPlace(const LevelData& level, const LevelSaveData& progress, size_t shape, CellPos target);

}
