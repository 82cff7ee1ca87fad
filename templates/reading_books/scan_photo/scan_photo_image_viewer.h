#pragma once
#include "engine/core.h"
#include "engine/draw/texture.h"
#include "engine/scene/needed.h"
#include <optional>

namespace engine {
class LivePicture;
}

namespace scan_photo {

/// Shows one photo on the whole screen, and a button that deletes it.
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

/// Lets the child move a picture with one finger, and zoom it with two.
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
    std::optional<float> _lastDistance; // the distance between the two fingers in the last frame

    DESCRIBE(PanZoomCamera, Component, _uiObjectTozoom, _restingPlace, _zoomSpeedTouch, _panSpeedTouch, _zoomBounds)
};

}
