#pragma once
#include "engine/core.h"
#include <optional>

namespace block_puzzle {

enum class LevelType : uint8_t { Square, Triangle, Hexagon };
enum class HexagonOrientation : uint8_t { Vertical, Horizontal };
/// Blank: there is no cell. Block: no shape may cover the cell. Normal: a shape has to cover the cell.
enum class CellType : uint8_t { Blank, Block, Normal };

/// Column and row; row 0 is the top one.
struct CellPos {
    int x = 0, y = 0;
    bool IsFlipped() const { return (x + y) % 2 != 0; } // true if a triangle in this cell points down
    bool operator==(const CellPos&) const = default;
};

/// Reads numbers separated by commas. Returns nothing if the text contains anything else.
std::optional<std::vector<int>> ReadNumbers(std::string_view text);

struct LevelData {
    struct Shape {
        std::vector<CellPos> cellPositions; // its cells in the solution, row by row
        CellPos Anchor() const { return cellPositions.front(); }
    };

    /// Reads a level from the text of its file. The text has these entries, with commas between them:
    /// - a timestamp: any text that changes when the level is changed
    /// - the type: 0 for squares, 1 for triangles, 2 for hexagons
    /// - `True` if hexagons are horizontal, otherwise `False`
    /// - the number of rows
    /// - the number of columns
    /// - a number for each cell: 0 for Blank, 1 for Block, otherwise the number of its shape (2 or higher)
    [[nodiscard]] bool ParseLevelFile(std::string_view text);

    std::string Id() const { return PackId + "_" + std::to_string(LevelIndex); }
    CellType TypeAt(CellPos cell) const; // Blank outside the grid
    Point TileSize(Point area, float maxCellSize) const;
    Point TilePosition(CellPos cell, Point tileSize) const;
    /// Returns the cells that a shape covers when its first cell (the anchor) is on the target.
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
    /// For each shape, the cell of the grid on which the shape's first cell lies. Empty while the shape is in the tray.
    std::vector<std::optional<CellPos>> placedCellPositions;
    std::vector<int> hintsPlaced;
};

bool CanPlace(const LevelData& level, const LevelSaveData& progress, size_t shape, CellPos target);

}
