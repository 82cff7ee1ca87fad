#pragma once
#include "engine/scene/values.h"

/// A point as the page editor stores it.
struct SerializableVector2 {
    float x = 0, y = 0;
    SerializableVector2() = default;
    SerializableVector2(float x, float y) : x(x), y(y) {}
    SerializableVector2(engine::Point point) : x(point._x), y(point._y) {}
    SerializableVector2(engine::Point3 point) : x(point._x), y(point._y) {}
    engine::Point ToVector2() const { return {x, y}; }
    engine::Point3 ToVector3() const { return {x, y, 0}; }
    DESCRIBE_RECORD(SerializableVector2, x, y)
};
