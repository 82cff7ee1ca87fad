#include "games/block_puzzle/level_data.h"
#include "core/extensions/strings.h"
#include <algorithm>
#include <charconv>
#include <map>

namespace block_puzzle {

static std::string_view TakeField(std::string_view& text)
{
    const std::string_view field = text.substr(0, text.find(','));
    text.remove_prefix(std::min(field.size() + 1, text.size()));
    return Trimmed(field);
}

std::optional<std::vector<int>> ReadNumbers(std::string_view text)
{
    std::vector<int> numbers;
    while (!text.empty()) {
        const std::string_view field = TakeField(text);
        if (std::from_chars(field.data(), field.data() + field.size(), numbers.emplace_back()).ec != std::errc())
            return {};
    }
    return numbers;
}

bool LevelData::ParseLevelFile(std::string_view text)
{
    timestamp = TakeField(text);
    const std::string_view type = TakeField(text);
    levelType = type == "2" ? LevelType::Hexagon : type == "1" ? LevelType::Triangle : LevelType::Square;
    hexagonOrientation = TakeField(text) == "True" ? HexagonOrientation::Horizontal : HexagonOrientation::Vertical;
    const std::vector<int> numbers = ReadNumbers(text).value_or(std::vector<int>());
    if (numbers.size() < 3 || numbers[0] < 1 || int64_t(numbers[0]) * numbers[1] != int64_t(numbers.size()) - 2)
        return false;

    yCells = numbers[0];
    xCells = numbers[1];
    std::map<int, size_t> shapeOfValue;
    for (int i = 0; i < xCells * yCells; ++i) {
        const int value = numbers[size_t(i) + 2];
        gridCellTypes.push_back(value == 0 ? CellType::Blank : value == 1 ? CellType::Block : CellType::Normal);
        if (gridCellTypes.back() != CellType::Normal)
            continue;
        if (shapeOfValue.try_emplace(value, shapes.size()).second)
            shapes.emplace_back();
        shapes[shapeOfValue[value]].cellPositions.push_back({i % xCells, i / xCells});
    }
    return true;
}

CellType LevelData::TypeAt(CellPos cell) const
{
    const bool isInside = cell.x >= 0 && cell.x < xCells && cell.y >= 0 && cell.y < yCells;
    return isInside ? gridCellTypes[size_t(cell.y * xCells + cell.x)] : CellType::Blank;
}

Point LevelData::TileSize(Point area, float maxCellSize) const
{
    constexpr float Flat = 0.8660254f; // height of a triangle or a horizontal hexagon of width 1
    const float x = float(xCells), y = float(yCells);
    const auto fitted = [&](float widthsAcross, float heightsDown, float height) {
        const float width = std::min(maxCellSize, area._x / widthsAcross);
        const float cap = std::min(maxCellSize, area._y / heightsDown);
        return width * height * heightsDown > area._y ? Point{cap / height, cap} : Point{width, width * height};
    };
    if (levelType == LevelType::Square)
        return fitted(x, y, 1);
    if (levelType == LevelType::Triangle)
        return fitted((x + 1) / 2, y, Flat);
    if (hexagonOrientation == HexagonOrientation::Horizontal)
        return fitted(0.75f * x + 0.25f, y + 0.5f, Flat);
    return fitted(x + 0.5f, 0.75f * y + 0.25f, 1 / Flat);
}

Point LevelData::TilePosition(CellPos cell, Point tileSize) const
{
    const float x = float(cell.x), y = float(cell.y);
    if (levelType == LevelType::Square)
        return Point{x, -y} * tileSize;
    if (levelType == LevelType::Triangle)
        return Point{x / 2, -y} * tileSize;
    if (hexagonOrientation == HexagonOrientation::Horizontal)
        return Point{0.75f * x, -y - (cell.x % 2 ? 0.5f : 0)} * tileSize;
    return Point{x + (cell.y % 2 ? 0.5f : 0), -0.75f * y} * tileSize;
}

std::vector<CellPos> LevelData::GetShapeGridTiles(const Shape& shape, CellPos target) const
{
    // Every second line of hexagons is shifted by half a cell. If a shape moves from a shifted line to an unshifted
    // line, or back, every second line of the shape must move by one cell. Otherwise the shape would lose its form.
    const auto correction = [](int anchorLine, int targetLine, int linesAway) {
        return (anchorLine + targetLine) % 2 == 0 || linesAway % 2 == 0 ? 0 : anchorLine % 2 == 0 ? 1 : -1;
    };
    const CellPos anchor = shape.Anchor();
    std::vector<CellPos> cells;
    for (const CellPos& cell : shape.cellPositions) {
        const int dx = cell.x - anchor.x, dy = cell.y - anchor.y;
        CellPos& moved = cells.emplace_back(CellPos{target.x + dx, target.y + dy});
        if (levelType == LevelType::Hexagon && hexagonOrientation == HexagonOrientation::Vertical)
            moved.x += correction(anchor.y, target.y, dy);
        else if (levelType == LevelType::Hexagon)
            moved.y += correction(anchor.x, target.x, dx);
    }
    return cells;
}

bool CanPlace(const LevelData& level, const LevelSaveData& progress, size_t shape, CellPos target)
{
    std::vector<CellPos> taken;
    for (size_t other = 0; other < level.shapes.size(); ++other)
        if (const std::optional<CellPos>& place = progress.placedCellPositions[other]; place && other != shape)
            std::ranges::copy(level.GetShapeGridTiles(level.shapes[other], *place), std::back_inserter(taken));
    return level.TypeAt(target) == CellType::Normal &&
           std::ranges::all_of(level.GetShapeGridTiles(level.shapes[shape], target), [&](CellPos cell) {
               return level.TypeAt(cell) == CellType::Normal && std::ranges::count(taken, cell) == 0;
           });
}

}
