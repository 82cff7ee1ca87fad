#pragma once
#include "engine/core.h"

namespace submarine_runner {

/// How the submarine rises and dives. Heights are those of the world: `minDepth` is the upper limit.
struct Dive {
    float _minDepth = 3, _maxDepth = -3;
    float _maxVerticalSpeed = 6; // speed that it gains in a second
    float _depthEdge = 1;        // the band along each limit in which it brakes
    DESCRIBE_RECORD(Dive, _minDepth, _maxDepth, _maxVerticalSpeed, _depthEdge)

    // The speed after one more frame.
    float Steered(float height, float speed, bool isRising, float frame) const;
    float Sinking(float height, float speed, float frame) const;

    float Bed() const { return _maxDepth - 0.8f; }

private:
    float LimitTowards(float limit, float height) const { return _maxVerticalSpeed * (limit - height) / _depthEdge; }
};

}
