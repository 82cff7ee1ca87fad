#pragma once
#include "engine/core.h"

namespace follow_mum {

/// A field of the grid, or the difference between two fields. x grows to the right, and y grows forward, which the code
/// calls Up.
struct Cell {
    int _x = 0, _y = 0;
    bool operator==(const Cell&) const = default;
    DESCRIBE_RECORD(Cell, _x, _y)
};

constexpr Cell Up{0, 1}, Down{0, -1}, Right{1, 0}, Left{-1, 0};

constexpr Cell operator+(Cell a, Cell b) { return {a._x + b._x, a._y + b._y}; }
constexpr Cell operator-(Cell a, Cell b) { return {a._x - b._x, a._y - b._y}; }
constexpr Cell operator*(Cell a, int n) { return {a._x * n, a._y * n}; }
constexpr Cell operator-(Cell a) { return a * -1; }
constexpr int Along(Cell a, Cell direction) { return a._x * direction._x + a._y * direction._y; }

namespace EnvironmentUnitToRealWorldConverter {

constexpr Point3 ConvertBoardToRealWorldPos(Cell cell) { return {float(cell._x), 0, float(cell._y)}; }

/// Returns the direction that is nearest to this vector. If two are equally near, it returns Up or Down.
constexpr Cell NormalizeWorldVector(Point3 vector)
{
    if (vector._x * vector._x > vector._z * vector._z)
        return vector._x > 0 ? Right : Left;
    return vector._z > 0 ? Up : Down;
}

}

using EnvironmentUnitToRealWorldConverter::ConvertBoardToRealWorldPos;
using EnvironmentUnitToRealWorldConverter::NormalizeWorldVector;

}
