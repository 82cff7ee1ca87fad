#include "games/strokes/stroke_shapes.h"
#include <gtest/gtest.h>

using namespace strokes;

static Points Slope(int points)
{
    Points stroke;
    for (int i = 0; i < points; ++i)
        stroke.push_back({3.0f * i, 4.0f * i});
    return stroke;
}

TEST(StrokeShapes, EachModeHasItsPieces)
{
    using enum ColliderMode;
    const struct {
        ColliderMode mode;
        int points;
        float width;
        size_t pieces;
        Point lastCorner;
    } cases[] = {{FullMesh, 4, 10, 3, {5, 15}}, {Devide8, 9, 10, 1, {20, 35}},      {Devide8, 12, 10, 2, {29, 47}},
                 {Devide4, 6, 10, 2, {11, 23}}, {Devide2, 5, 10, 2, {8, 19}},       {Devide8, 8, 2, 7, {17, 27}},
                 {Box_Low, 2, 2, 1, {-1, 3}},   {Box_Medium, 2, 2, 2, {0.2f, 2.6f}}};
    for (const auto& [mode, points, width, count, lastCorner] : cases) {
        const std::vector<Points> pieces = PiecesOf(Slope(points), width, mode);
        ASSERT_EQ(pieces.size(), count) << int(mode);
        EXPECT_LT(Distance(pieces.back().back(), lastCorner), 0.001f) << int(mode);
    }
    EXPECT_TRUE(PiecesOf(Slope(5), 6, Box_Medium).empty());
    EXPECT_TRUE(PiecesOf({{1, 1}, {1, 1}}, 1, FullMesh).empty());
}

TEST(StrokeShapes, TheMiddleIsThatOfItsLengthNotOfItsPoints)
{
    const Points stroke{{0, 0}, {0.5f, 0}, {1, 0}, {10, 0}};
    EXPECT_NEAR(MiddleOf(stroke, 100)._x, 5, 0.02f);
    EXPECT_EQ(LengthOf(stroke), 10);
    EXPECT_EQ(ClosestIndex(stroke, {0.75f, 3}), 1);
    EXPECT_EQ(ClosestIndex({}, {}), -1);
}

TEST(StrokeShapes, AnOutlineTurnsWithTheStroke)
{
    EXPECT_EQ(OutlineOf({{0, 0}, {4, 0}, {4, 3}}, 2), (Points{{0, 1}, {0, -1}, {4, 1}, {4, -1}, {3, 3}, {5, 3}}));
}
