#include "games/submarine_runner/dive.h"
#include <algorithm>

namespace submarine_runner {

float Dive::Steered(float height, float speed, bool isRising, float frame) const
{
    speed += (isRising ? 1 : -1) * _maxVerticalSpeed * frame;
    const bool isNearTop = _minDepth - height < _depthEdge, isNearBottom = height - _maxDepth < _depthEdge;
    if (isNearTop && (isRising || !isNearBottom))
        return std::min(speed, LimitTowards(_minDepth, height));
    return isNearBottom ? std::max(speed, LimitTowards(_maxDepth, height)) : speed;
}

float Dive::Sinking(float height, float speed, float frame) const
{
    if (_minDepth - height < _depthEdge)
        speed = std::min(speed, LimitTowards(_minDepth, height));
    speed -= 0.6f * _maxVerticalSpeed * frame;
    return height - Bed() < 0.5f ? std::max(speed, 2 * _maxVerticalSpeed * (Bed() - height)) : speed;
}

}
