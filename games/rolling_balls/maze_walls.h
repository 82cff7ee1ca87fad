#pragma once
#include "engine/draw/mesh.h"
#include "games/rolling_balls/level_data.h"
#include <array>

namespace rolling_balls {

struct MazeSizes {
    float _wallThickness = 0.25f; // half the thickness
    float _wallLength = 0.35f;    // not a wall's length, but half its depth from front to back
    float _circleLevelSize = 6, _circleInnerSize = 1;
    float _circleSmoothness = 10; // each section of a ring is made of this many straight pieces
    float _squareLevelSize = 5;   // half a side
    float _triangleLevelSize = 5; // half the base
    DESCRIBE_RECORD(MazeSizes, _wallThickness, _wallLength, _circleLevelSize, _circleInnerSize, _circleSmoothness,
                    _squareLevelSize, _triangleLevelSize)
};

/// The shape of a maze's walls, seen from the front. All points are relative to the axis around which the maze turns.
struct MazeWalls {
    using Piece = std::array<Point, 4>;
    static MazeWalls Of(const LevelData& maze, const MazeSizes& sizes);

    std::vector<Piece> _pieces;
    std::vector<Point> _floor; // the corners of the floor behind the walls, clockwise
    float _size = 0;
    float _outside = 0; // a ball this far from the axis has left the maze
    Point _offset;      // halfway between the maze's top and bottom: {0, 0}, unless the maze is a triangle
};

Mesh WallPieceMesh(const MazeWalls::Piece& piece, float halfDepth);

}
