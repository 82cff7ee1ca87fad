#include "templates/reading_books/scan_photo/scan_photo_image_viewer.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"
#include "engine/ui/looks/live_picture.h"
#include <algorithm>
#include <cmath>

namespace scan_photo {

COMPONENT(ScanPhotoImageViewer);
COMPONENT(PanZoomCamera);

void ScanPhotoImageViewer::PopulateUI(const Texture& photo, Action onPressDelete)
{
    _rawImage->SetTexture(photo);
    _onPressDelete = std::move(onPressDelete);
}

void ScanPhotoImageViewer::OnPressDelete()
{
    Hide();
    _onPressDelete();
}

void ScanPhotoImageViewer::OnDisable()
{
    if (_rawImage)
        _rawImage->SetTexture({});
}

// ---- a closer look ----

void PanZoomCamera::OnEnable()
{
    Input::AllowSeveralTouches(true);
    _uiObjectTozoom->SetScale(1);
    _uiObjectTozoom->SetAnchored(_restingPlace);
    _panFingerId.reset();
}

void PanZoomCamera::OnDisable() { Input::AllowSeveralTouches(false); }

void PanZoomCamera::OnFrame()
{
    const std::vector<Touch> touches = TouchesThatAct();
    if (touches.size() >= 2) {
        const Point between = touches[0]._position - touches[1]._position;
        const float distance = std::hypot(between._x, between._y);
        ZoomCamera(distance - _lastDistance.value_or(distance), _zoomSpeedTouch);
        _lastDistance = distance;
        _panFingerId.reset(); // after zooming, the finger that is still down mustn't move the picture
        return;
    }
    _lastDistance.reset();
    for (const Touch& touch : touches)
        if (touch._phase == TouchPhase::Began)
            _panFingerId = touch._id;
        else if (touch._phase == TouchPhase::Moved && touch._id == _panFingerId)
            PanCamera(touch._position, _panSpeedTouch);
}

static float PartOfTheWay(float speed) { return std::min(Time::Frame() * speed, 1.f); }

void PanZoomCamera::PanCamera(Point target, float speed)
{
    const Point3 at = _uiObjectTozoom->WorldPosition();
    const Point to = Lerp(Point{at._x, at._y}, target, PartOfTheWay(speed));
    _uiObjectTozoom->SetWorldPosition({to._x, to._y, at._z});
}

void PanZoomCamera::ZoomCamera(float offset, float speed)
{
    if (offset == 0)
        return;
    const float target = std::clamp(offset * speed + 1, _zoomBounds._x, _zoomBounds._y);
    _uiObjectTozoom->SetScale(std::lerp(_uiObjectTozoom->Scale()._x, target, PartOfTheWay(speed)));
}

}
