#include "games/rolling_balls/maze_walls.h"
#include <algorithm>
#include <numbers>

namespace rolling_balls {

static Point Outwards(float degrees) { return DirectionOf(90 + degrees); }

static void AddRing(MazeWalls& walls, const LevelData& maze, const MazeSizes& sizes, int ring, float radius)
{
    const float section = 360.0f / float(maze.NumStraightWalls), step = section / sizes._circleSmoothness;
    const float outer = radius + sizes._wallThickness, inner = radius - sizes._wallThickness;
    for (int j = 0; j < maze.NumStraightWalls; ++j)
        for (float c = 0; c < sizes._circleSmoothness && !maze.RemovedCircleWalls.Has(ring, j); ++c) {
            const Point from = Outwards(section * j + step * c), to = Outwards(section * j + step * (c + 1));
            walls._pieces.push_back({to * outer, from * outer, from * inner, to * inner});
        }
}

static void AddSpokes(MazeWalls& walls, const LevelData& maze, float t, int gap, float from, float to)
{
    for (int wall = 0; wall < maze.NumStraightWalls; ++wall) {
        const float degrees = 360.0f / maze.NumStraightWalls * wall;
        const Point inner = Outwards(degrees) * (from - t), outer = Outwards(degrees) * (to + t);
        const Point side = Outwards(degrees + 90) * t;
        if (!maze.RemovedStraightWalls.Has(gap, wall))
            walls._pieces.push_back({inner + side, outer + side, outer - side, inner - side});
    }
}

static MazeWalls CircleWalls(const LevelData& maze, const MazeSizes& sizes)
{
    MazeWalls walls;
    walls._size = sizes._circleLevelSize;
    walls._outside = walls._size + 1;
    for (int degrees = 0; degrees < 360; degrees += 5)
        walls._floor.push_back(Outwards(-degrees) * walls._size);
    const float apart = (walls._size - sizes._circleInnerSize) / (maze.NumInnerRings + 1);
    for (int ring = 0; ring <= maze.NumInnerRings + 1 && maze.NumStraightWalls > 0; ++ring) {
        const float radius = sizes._circleInnerSize + apart * ring;
        AddRing(walls, maze, sizes, ring, radius);
        if (ring > 0)
            AddSpokes(walls, maze, sizes._wallThickness, ring - 1, radius - apart, radius);
    }
    return walls;
}

static MazeWalls SquareWalls(const LevelData& maze, const MazeSizes& sizes)
{
    const float half = sizes._squareLevelSize, t = sizes._wallThickness;
    const int band = maze.GridOuterSize, beyond = band + maze.GridMiddleSize, cells = beyond + band;
    MazeWalls walls;
    walls._size = half;
    walls._outside = half * std::numbers::sqrt2_v<float>;
    walls._floor = {{-half, half}, {half, half}, {half, -half}, {-half, -half}};

    const auto corner = [&](int column, int row) {
        return Point{-half, half} + Point{1.0f * column, -1.0f * row} * (2 * half / cells);
    };
    const auto add = [&](Point first, Point last) {
        const float left = first._x - t, top = first._y + t, right = last._x + t, bottom = last._y - t;
        walls._pieces.push_back({{{left, top}, {right, top}, {right, bottom}, {left, bottom}}});
    };
    for (int line = 0; line <= cells; ++line)
        for (int along = 0; along < cells; ++along) {
            if (line > band && line < beyond && along >= band && along < beyond)
                continue; // the open middle
            if (!maze.RemovedVerticalWalls.Has(line, along))
                add(corner(line, along), corner(line, along + 1));
            if (!maze.RemovedHorizontalWalls.Has(along, line))
                add(corner(along, line), corner(along + 1, line));
        }
    return walls;
}

/// Adds the walls around triangle number `k` of this row, except those that the maze doesn't have.
static void AddTriangle(MazeWalls& walls, const LevelData& maze, float t, int row, int k)
{
    const int band = maze.NumOuterTriangles, rows = maze.InnerTriangleSize + 3 * band, end = rows - row - band;
    const Point base = walls._floor[0], across{(walls._floor[2]._x - base._x) / rows, 0};
    const Point up = (walls._floor[1] - base) / rows, flat{t, 0};
    const Point left = DirectionOf(60) * t, right = DirectionOf(120) * t;
    const Point corner = base + up * row + across * k, apex = corner + up;
    const Point p1 = row > 0 ? corner + left : corner, p2 = row > 0 ? corner + across + right : corner + across;
    const bool isOpenRow = row >= band && row < band + maze.InnerTriangleSize;

    if (!(isOpenRow && k > band && k < end) && !maze.RemovedLeftWalls.Has(row, row + k))
        walls._pieces.push_back({p1 - left - flat, apex + left + right, apex + left - right, p1 - left + flat});
    if (!(isOpenRow && k >= band && k < end - 1) && !maze.RemovedRightWalls.Has(row, row + k))
        walls._pieces.push_back({p2 - right - flat, apex + right - left, apex + right + left, p2 - right + flat});
    if (!(isOpenRow && row > band && k >= band && k < end) && !maze.RemovedBottomWalls.Has(row, row + k))
        walls._pieces.push_back({p1 - flat + left, p2 + flat + right, p2 + flat - right, p1 - flat - left});
}

static MazeWalls TriangleWalls(const LevelData& maze, const MazeSizes& sizes)
{
    const float half = sizes._triangleLevelSize, a = half * 0.8660254f;
    const int rows = maze.InnerTriangleSize + 3 * maze.NumOuterTriangles;
    MazeWalls walls;
    walls._size = half;
    walls._outside = 4 * a / 3;
    walls._offset = {0, a / 3};
    walls._floor = {{-half, -2 * a / 3}, {0, 4 * a / 3}, {half, -2 * a / 3}};
    for (int row = 0; row < rows; ++row)
        for (int k = 0; k < rows - row; ++k)
            AddTriangle(walls, maze, sizes._wallThickness, row, k);
    return walls;
}

MazeWalls MazeWalls::Of(const LevelData& maze, const MazeSizes& sizes)
{
    switch (maze.LevelType) {
    case LevelData::Circle: return CircleWalls(maze, sizes);
    case LevelData::Square: return SquareWalls(maze, sizes);
    case LevelData::Triangle: return TriangleWalls(maze, sizes);
    default: return {};
    }
}

Mesh WallPieceMesh(const MazeWalls::Piece& piece, float halfDepth)
{
    // Corners 0 to 3 lie in front, 4 to 7 behind them.
    constexpr int Faces[6][4] = {{0, 1, 2, 3}, {0, 4, 5, 1}, {1, 5, 6, 2}, {2, 6, 7, 3}, {0, 3, 7, 4}, {5, 4, 7, 6}};
    Mesh::Corners corners;
    Mesh::Triangles triangles;
    for (const auto& face : Faces) {
        const uint32_t v = uint32_t(corners.size());
        for (const int corner : face) {
            const Point at = piece[size_t(corner % 4)];
            corners.push_back({{at._x, at._y, corner < 4 ? -halfDepth : halfDepth}, {}, {}});
        }
        triangles.insert(triangles.end(), {v, v + 1, v + 3, v + 1, v + 2, v + 3});
    }
    Mesh::FindNormals(corners, triangles);
    return {std::move(corners), std::move(triangles)};
}

}
