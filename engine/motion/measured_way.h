#pragma once
#include "engine/core.h"

namespace engine {

/// A way through places, measured, so that it can be gone at an even speed.
class MeasuredWay {
public:
    enum class Pieces { Smooth, Straight };
    MeasuredWay() = default;
    MeasuredWay(std::vector<Point3> places, Pieces pieces);

    float Length() const { return _reached.empty() ? 0 : _reached.back(); }
    Point3 At(float part) const; // of its length, cut to 0 ... 1

private:
    std::vector<Point3> _corners;
    std::vector<float> _reached; // the length up to each corner
};

}
