#pragma once
#include "engine/core.h"
#include "games/kit/touch_function.h"

namespace CoinFrenzyGame {

enum class UserControlMode { Joystick, Touch };

/// The area of play on the ground: x from left to right, z from bottom to top.
struct Limits {
    float _left = -6, _top = 6, _right = 6, _bottom = -2;

    Point3 Anywhere() const { return {Random::Number(_left, _right), 0, Random::Number(_top, _bottom)}; }
    Point3 Nearest(Point3 place) const
    {
        return {Clamp(place._x, _left, _right), place._y, Clamp(place._z, _bottom, _top)};
    }
    bool Holds(Point3 place) const { return Nearest(place) == place; }
};

using GameKit::TouchFunction;

}
