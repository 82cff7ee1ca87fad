#include "games/make_ten/rules/figures_make10.h"
#include "engine/scene/random.h"
#include "games/make_ten/rules/last_chance.h"
#include "games/make_ten/rules/lines.h"
#include <algorithm>
#include <cmath>

namespace make_ten {

const std::array<FiguresMake10::Shape, FiguresMake10::Count> FiguresMake10::Figures{{
    {{"X"}},
    {{"XX"}},
    {{"XXX"}},
    {{"X.", "XX"}},
    {{"XX", "XX"}},
}};

std::vector<Cell> FiguresMake10::Shape::Bricks() const
{
    std::vector<Cell> bricks;
    for (int y = 0; y < Rows(); ++y)
        for (int x = 0; x < Columns(); ++x)
            if (HasBrick({x, y}))
                bricks.push_back({x, y});
    return bricks;
}

std::vector<int> FiguresMake10::DrawNumbers(const Shape& shape)
{
    std::vector<int> numbers;
    Numbers drawn(shape.Columns(), shape.Rows());
    for (const Cell place : shape.Bricks()) {
        // No row or column of a figure may reach ten by itself.
        // So leave at least 1 for each brick above and to the right.
        const int inColumn = maxNumber - ColumnSum(drawn, place._x) - (shape.Rows() - place._y);
        const int inRow = maxNumber - RowSum(drawn, place._y) - (shape.Columns() - place._x);
        const int most = std::max(minValue, std::min({inColumn, inRow, maxValue}));
        drawn[place] = engine::Random::Whole(minValue, most + 1);
        numbers.push_back(drawn[place]);
    }
    return numbers;
}

std::vector<Cell> FiguresMake10::Turned(const Shape& shape, float degrees)
{
    std::vector<Cell> cells = shape.Bricks();
    for (int quarters = int(std::lround(degrees / 90)) & 3; quarters > 0; --quarters)
        for (Cell& cell : cells)
            cell = {-cell._y, cell._x};
    Cell corner = cells.front();
    for (const Cell cell : cells)
        corner = {std::min(corner._x, cell._x), std::min(corner._y, cell._y)};
    for (Cell& cell : cells)
        cell = cell + Cell{-corner._x, -corner._y};
    return cells;
}

bool IsCanPlaceFigure(const Numbers& board, Cell corner, const std::vector<Cell>& figure)
{
    return std::ranges::all_of(figure, [&](Cell cell) { return board.Has(corner + cell) && !board[corner + cell]; });
}

std::vector<Cell> RoomFor(const Numbers& board, const std::vector<Cell>& figure)
{
    std::vector<Cell> corners = board.Cells();
    std::erase_if(corners, [&](Cell corner) { return !IsCanPlaceFigure(board, corner, figure); });
    if (corners.empty())
        return {};
    const Cell middle = Middle(board);
    const Cell nearest = std::ranges::min(
        corners, {}, [&](Cell corner) { return std::abs(corner._x - middle._x) + std::abs(corner._y - middle._y); });
    std::vector<Cell> room = figure;
    for (Cell& cell : room)
        cell = cell + nearest;
    return room;
}

}
