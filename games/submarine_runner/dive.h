#pragma once
#include "engine/core.h"

namespace submarine_runner {

/// Calculates how the submarine rises and dives. The child can steer the submarine between two heights: _minDepth is
/// the upper one, and _maxDepth the lower one.
struct Dive {
    float _minDepth = 3, _maxDepth = -3;
    float _maxVerticalSpeed = 6; // an acceleration, despite its name: the speed that the submarine gains in a second
    float _depthEdge = 1;        // how far from each limit the submarine begins to brake
    DESCRIBE_RECORD(Dive, _minDepth, _maxDepth, _maxVerticalSpeed, _depthEdge)

    // Both functions return the submarine's speed after one more frame. Sinking is for a submarine that has been hit.
    float Steered(float height, float speed, bool isRising, float frame) const;
    float Sinking(float height, float speed, float frame) const;

    float Bed() const { return _maxDepth - 0.8f; }

private:
    float LimitTowards(float limit, float height) const { return _maxVerticalSpeed * (limit - height) / _depthEdge; }
};

}
