#pragma once
#include "engine/core.h"
#include "engine/draw/texture.h"
#include "engine/scene/needed.h"
#include <optional>

namespace engine {
class LivePicture;
}

namespace scan_photo {

/// One photo, large, and a button that deletes it.
class ScanPhotoImageViewer final : public Component {
public:
    void PopulateUI(const Texture& photo, Action onPressDelete);
    void OnPressDelete();

private:
    void OnDisable() override;

    Ref<LivePicture> _rawImage;
    Action _onPressDelete;

    DESCRIBE(ScanPhotoImageViewer, Component, _rawImage, OnPressDelete)
};

/// A picture that follows one finger, and is zoomed with two.
class PanZoomCamera final : public Component {
    void OnEnable() override;
    void OnFrame() override;
    void OnDisable() override;
    void PanCamera(Point target, float speed);
    void ZoomCamera(float offset, float speed);

    Needed<Object> _uiObjectTozoom;
    Point _restingPlace;
    float _zoomSpeedTouch = 8;
    float _panSpeedTouch = 16;
    Point _zoomBounds{1, 2};

    std::optional<int> _panFingerId;
    std::optional<float> _lastDistance; // between two fingers

    DESCRIBE(PanZoomCamera, Component, _uiObjectTozoom, _restingPlace, _zoomSpeedTouch, _panSpeedTouch, _zoomBounds)
};

}
