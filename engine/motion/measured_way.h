#pragma once
#include "engine/core.h"

namespace engine {

/// A path through some places. Its length is known, so an object can follow it at an even speed.
class MeasuredWay {
public:
    enum class Pieces { Smooth, Straight };
    MeasuredWay() = default;
    MeasuredWay(std::vector<Point3> places, Pieces pieces);

    float Length() const { return _reached.empty() ? 0 : _reached.back(); }
    Point3 At(float part) const; // `part` of the whole length, limited to 0 ... 1

private:
    std::vector<Point3> _corners;
    std::vector<float> _reached; // the length of the path up to each corner
};

}
