#include "activities/jigsaw/cutting/puzzle_piece_maker.h"
#include "engine/storage/files.h"
#include <algorithm>
#include <gtest/gtest.h>

using namespace jigsaw;
using enum EJointPosition;

namespace {
/// No two pixels near each other are alike.
PixelBox Gradient(int width, int height)
{
    PixelBox picture{width, height, {}};
    for (int i = 0; i < width * height; ++i)
        picture._rgba.insert(picture._rgba.end(), {uint8_t(i % width), uint8_t(i / width), 90, 255});
    return picture;
}

/// A bar from the right edge.
PixelBox Tab(int length = 20, int height = 32)
{
    PixelBox shape{32, height, std::vector<uint8_t>(32 * height * 4, 255)};
    for (int y = 10; y < 22; ++y)
        for (int x = 32 - length; x < 32; ++x)
            std::fill_n(At(shape, x, y), 3, 0);
    return shape;
}

std::string FileOf(const PuzzlePieceMaker& maker)
{
    const std::string path = testing::TempDir() + "jigsaw.pm";
    std::string bytes;
    EXPECT_TRUE(maker.SaveData(path) && Files::Read(path, bytes));
    return bytes;
}
}

TEST(Cutting, EachInnerEdgeHasOneTabAndOneSocket)
{
    const PuzzlePieceMaker maker(Gradient(400, 200), {Tab(), Tab(), Tab(6)}, 4, 2);
    ASSERT_EQ(maker.Pieces().size(), 8u);
    for (const SPieceInfo& piece : maker.Pieces()) {
        const int id = piece.ID(), column = id % 4;
        EXPECT_EQ(piece.TotalJoints(), column == 0 || column == 3 ? 2 : 3) << piece.ToString();
        if (column < 3)
            EXPECT_NE(piece[Right]._jointType, maker.Pieces()[id + 1][Left]._jointType);
        if (id < 4)
            EXPECT_NE(piece[Top]._jointType, maker.Pieces()[id + 4][Bottom]._jointType);
        for (const SJointInfo& joint : piece.GetJoints())
            EXPECT_NEAR(joint._jointWidth, 18, 2) << "the last shape is never used";
    }
    EXPECT_THROW(maker.Pieces()[0][Left], std::out_of_range);
}

TEST(Cutting, ThePiecesCoverThePictureWithoutAHole)
{
    // In the puzzle of 2 by 12 pieces, a tab is longer than a cell is high.
    for (const auto [columns, rows] : {Pixel{2, 2}, {8, 6}, {2, 12}}) {
        const PixelBox whole = Gradient(480, 360);
        const PuzzlePieceMaker maker(whole, {Tab()}, columns, rows);
        const int width = 480 / columns, height = 360 / rows;
        PixelBox laid = ClearPicture(480, 360);
        for (const SPieceInfo& info : maker.Pieces()) {
            const PixelBox piece = maker.PictureOfPiece(info.ID());
            const int left = info.ID() % columns * width - (piece._width - width) / 2;
            const int bottom = info.ID() / columns * height - (piece._height - height) / 2;
            for (int y = 0; y < piece._height; ++y)
                for (int x = 0; x < piece._width; ++x)
                    if (At(piece, x, y)[3] == 255)
                        std::copy_n(At(piece, x, y), 4, At(laid, left + x, bottom + y));
            if (rows < 12) {
                const int beyondTheCell = (piece._width + width) / 2 + 4;
                EXPECT_EQ(At(piece, beyondTheCell, piece._height / 2)[3] > 0, info.HasTab(Right));
                EXPECT_EQ(At(piece, piece._width / 2, (piece._height - height) / 2 - 4)[3] > 0, info.HasTab(Bottom));
            }
        }
        EXPECT_TRUE(laid._rgba == whole._rgba) << columns << " by " << rows;
    }
}

TEST(Cutting, APictureThatCannotBeCutGivesNoPiecesAndNoFile)
{
    const PixelBox picture = Gradient(60, 60);
    for (const PuzzlePieceMaker& maker : {PuzzlePieceMaker({}, {Tab()}, 2, 2),
                                          {picture, {Tab()}, 1, 2},
                                          {picture, {Tab()}, 61, 2},
                                          {picture, {}, 2, 2},
                                          {picture, {Tab(20, 40)}, 2, 2}}) {
        EXPECT_TRUE(maker.Pieces().empty());
        EXPECT_FALSE(maker.SaveData(testing::TempDir() + "no_jigsaw.pm"));
    }
}

TEST(PuzzleFile, ComesBackAsItWasWritten)
{
    const PuzzlePieceMaker cut(Gradient(121, 80), {Tab(), Tab(9)}, 3, 2);
    const std::string bytes = FileOf(cut);
    EXPECT_EQ(bytes.substr(0, 12), std::string("\xCB\x52\x65\0\3\0\0\0\2\0\0\0", 12));
    const PuzzlePieceMaker read = PuzzlePieceMaker::LoadStreamData(bytes);
    ASSERT_EQ(read.Pieces(), cut.Pieces());
    EXPECT_TRUE(read.CreatedBackgroundImage()._rgba == cut.CreatedBackgroundImage()._rgba);
    for (int id = 0; id < 6; ++id)
        EXPECT_TRUE(read.PictureOfPiece(id)._rgba == cut.PictureOfPiece(id)._rgba);
}

TEST(PuzzleFile, DamageIsRefused)
{
    const std::string good = FileOf({Gradient(60, 60), {Tab()}, 2, 2});
    const size_t end = good.size();
    // The places of the numbers to damage. At the start of the file: columns, rows, cell width, cell height, length of
    // the first picture. At its end: id and number of joints of the last piece, then type and side of its last joint.
    for (const size_t at : std::vector<size_t>{4, 8, 12, 16, 20, end - 40, end - 36, end - 16, end - 4})
        for (const char* number : {"\xFF\xFF\xFF\xFF", "\xFF\xFF\xFF\x7F", "\7\0\0\0"})
            EXPECT_THROW(PuzzlePieceMaker::LoadStreamData(std::string(good).replace(at, 4, number, 4)),
                         std::runtime_error)
                << at;
    for (size_t length = 0; length < end; length += 37)
        EXPECT_THROW(PuzzlePieceMaker::LoadStreamData(good.substr(0, length)), std::runtime_error);
    EXPECT_TRUE(PuzzlePieceMaker::LoadStreamData("\1" + good.substr(1)).Pieces().empty()) << "another version";
}
