#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace wave_shooter {

void PlayOneOf(const std::vector<Clip>& clips); // plays one clip at random; other sounds play on

/// Scatters stars around the origin of the world.
class SASStarfield final : public Component {
    void OnStart() override;
    float _fieldWidth = 10, _fieldHeight = 10;
    Point _starSizeRange{0.1f, 1};
    int _starCount = 100;
    Needed<Object> _starObject;
    float _offsetZ = 0;

    DESCRIBE(SASStarfield, Component, _fieldWidth, _fieldHeight, _starSizeRange, _starCount, _starObject, _offsetZ)
};

struct CustomAspects {
    Point _aspect{16, 9};
    float _cameraSize = 5;
    Point _backgroundScale{3.5f, 2};
    float _topUIOffsetY = 0, _bottomUIOffsetY = 0;
    DESCRIBE_RECORD(CustomAspects, _aspect, _cameraSize, _backgroundScale, _topUIOffsetY, _bottomUIOffsetY)
};

/// A component for the camera's object. Adapts the game to the shape of the screen: how much the camera shows, how
/// large the background is, and where the objects in _topUI and _bottomUI are.
class SASAspectRatios final : public Component {
    void OnStart() override;
    Ref<Object> _backgroundObject;
    std::vector<Ref<Object>> _topUI, _bottomUI;
    std::vector<CustomAspects> _customAspect;

    DESCRIBE(SASAspectRatios, Component, _backgroundObject, _topUI, _bottomUI, _customAspect)
};

}
