#include "engine/draw/camera.h"
#include "engine/scene/needed.h"
#include <algorithm>

namespace fisherman {

struct Target {
    Needed<Object> _transform;
    float _weight = 1;
    DESCRIBE_RECORD(Target, _transform, _weight)
};

/// Keeps the fisher and the hook in view, but shows nothing beyond the lake.
class CameraManager final : public Component {
    void OnLateFrame() override
    {
        Point3 low = _targetGroup.at(0)._transform->WorldPosition(), high = low;
        for (const Target& target : _targetGroup) {
            const Point3 place = target._transform->WorldPosition() * target._weight;
            low = {std::min(low._x, place._x), std::min(low._y, place._y), 0};
            high = {std::max(high._x, place._x), std::max(high._y, place._y), 0};
        }
        Camera& camera = *Get<Camera>();
        const float size = Clamp((high._x - low._x + high._y - low._y) / _zoomDivider, _minZoomOut, _maxZoomOut);
        camera._size = Lerp(camera._size, size, _zoomLerpSpeed * Time::Frame());
        camera._size = std::min(camera._size, _lake._width / 2 / camera.Aspect());

        const Point3 here = Owner().Position();
        const Point3 next =
            Lerp(here, (low + high) / 2 + Point3{_offset._x, _offset._y, 0}, _lerpSpeed * Time::Frame());
        const Point half{camera._size * camera.Aspect(), camera._size};
        Owner().SetPosition({Clamp(next._x, _lake._x + half._x, _lake._x + _lake._width - half._x),
                             Clamp(next._y, _lake._y + half._y, _lake._y + _lake._height - half._y), here._z});
    }

    std::vector<Target> _targetGroup;
    Point _offset;
    Rectangle _lake;
    float _lerpSpeed = 5, _zoomLerpSpeed = 5;
    float _zoomDivider = 2.02f;
    float _minZoomOut = 5, _maxZoomOut = 6.18f;

    DESCRIBE(CameraManager, Component, _targetGroup, _offset, _lake, _lerpSpeed, _zoomLerpSpeed, _zoomDivider,
             _minZoomOut, _maxZoomOut)
};
COMPONENT(CameraManager);

}
