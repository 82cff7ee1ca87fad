#include "engine/scene/random.h"
#include "games/make_ten/rules/figures_make10.h"
#include "games/make_ten/rules/lines.h"
#include "games/make_ten/rules/wave_algorithm.h"
#include <gtest/gtest.h>
#include <numeric>

namespace make_ten {

/// Rows from the top, as on the screen.
static Numbers Board(std::vector<std::vector<int>> rows)
{
    Numbers board(int(rows[0].size()), int(rows.size()));
    for (const Cell cell : board.Cells())
        board[cell] = rows[rows.size() - 1 - size_t(cell._y)][size_t(cell._x)];
    return board;
}

TEST(MakeTen, LinesOfTenMergeWhateverTheirGaps)
{
    const Numbers board = Board({{0, 0, 0, 4, 0}, //
                                 {3, 0, 3, 4, 0}, // a row and a column of ten
                                 {0, 0, 5, 2, 4},
                                 {0, 0, 1, 0, 0}});
    EXPECT_EQ(GetBrickLines(board, {3, 2})._lines, 2);
    EXPECT_EQ(GetBrickLines(board, {3, 2})._cells, (std::vector<Cell>{{0, 2}, {2, 2}, {3, 2}, {3, 1}, {3, 2}, {3, 3}}));
    EXPECT_EQ(GetBrickLines(board, {0, 2})._lines, 1);
    EXPECT_EQ(GetBrickLines(board, {2, 1})._lines, 0) << "eleven in its row, nine in its column";

    EXPECT_EQ(BestMerging(board, board.Cells())._target, (Cell{3, 2})) << "two lines beat one";
    EXPECT_EQ(BestMerging(board, {{2, 2}, {0, 2}})._target, (Cell{2, 2})) << "the first of equals";
    EXPECT_EQ(BestMerging(board, {{2, 0}, {1, 1}})._lines, 0);
}

TEST(MakeTen, BricksWalkAroundOthers)
{
    const Numbers board = Board({{0, 0, 0}, //
                                 {0, 7, 0},
                                 {0, 7, 0}});
    const auto isFree = [](int number) { return number == 0; };
    EXPECT_EQ(WaveAlgorithm::GetPath(board, {0, 0}, {2, 0}, isFree),
              (std::vector<Cell>{{0, 0}, {0, 1}, {0, 2}, {1, 2}, {2, 2}, {2, 1}, {2, 0}}));
    const Numbers divided = Board({{0, 7, 0}});
    EXPECT_TRUE(WaveAlgorithm::GetPath(divided, {0, 0}, {2, 0}, isFree).empty());
}

TEST(MakeTen, NoFigureAloneReachesTen)
{
    for (int i = 0; i < 2000; ++i)
        for (const FiguresMake10::Shape& shape : FiguresMake10::Figures) {
            const std::vector<int> numbers = FiguresMake10::DrawNumbers(shape);
            Numbers figure(shape.Columns(), shape.Rows());
            for (size_t brick = 0; brick < numbers.size(); ++brick) {
                EXPECT_GE(numbers[brick], 1);
                EXPECT_LE(numbers[brick], 6);
                figure[shape.Bricks()[brick]] = numbers[brick];
            }
            for (const Cell cell : figure.Cells()) {
                EXPECT_LT(ColumnSum(figure, cell._x), maxNumber);
                EXPECT_LT(RowSum(figure, cell._y), maxNumber);
            }
        }
}

TEST(MakeTen, FiguresFitTurnedToo)
{
    const auto& [one, two, three, corner, square] = FiguresMake10::Figures;
    EXPECT_EQ(FiguresMake10::Turned(three, 90), (std::vector<Cell>{{0, 0}, {0, 1}, {0, 2}}));
    EXPECT_EQ(FiguresMake10::Turned(corner, 90), (std::vector<Cell>{{1, 0}, {1, 1}, {0, 0}}));

    const Numbers board = Board({{1, 0, 1}, //
                                 {1, 0, 0},
                                 {1, 0, 1}});
    EXPECT_EQ(RoomFor(board, FiguresMake10::Turned(three, 90)), (std::vector<Cell>{{1, 0}, {1, 1}, {1, 2}}));
    EXPECT_TRUE(RoomFor(board, FiguresMake10::Turned(three, 180)).empty());
    EXPECT_TRUE(RoomFor(board, FiguresMake10::Turned(square, 0)).empty());
    EXPECT_FALSE(RoomFor(board, FiguresMake10::Turned(corner, 0)).empty());
    EXPECT_TRUE(RoomFor(board, FiguresMake10::Turned(corner, 180)).empty());
    EXPECT_FALSE(RoomFor(board, FiguresMake10::Turned(one, 270)).empty() ||
                 RoomFor(board, FiguresMake10::Turned(two, 270)).empty());
}

}
