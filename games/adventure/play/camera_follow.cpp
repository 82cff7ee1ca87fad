#include "games/adventure/play/camera_follow.h"
#include "engine/motion/follow.h"
#include "engine/ui/input.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/game_manager.h"

namespace adventure {

COMPONENT(CameraFollow);

void CameraFollow::OnCreate()
{
    Instance = this;
    _camera = Get<Camera>();
    _maxSize = _camera->_size;
    _min = {_limitLeft, _limitDown};
    _max = {_limitRight, _limitUp};
}

void CameraFollow::OnStart()
{
    _focusCentre = PlaceOf(Hero()) + Point{0, _focusAreaSize._y / 2};
    PlaceAt(_focusCentre + Point{0, _verticalOffset});
}

void CameraFollow::OnFrame()
{
    const bool isIdle = GameManager::IsPlaying() && Hero().input == Point{} && !Input::AnythingWentDown();
    _idleTime = isIdle ? _idleTime + Time::Frame() : 0;
}

void CameraFollow::OnLateFrame()
{
    if (!manualControl)
        DoFollowPlayer();
}

void CameraFollow::DoFollowPlayer()
{
    if (!isFollowing)
        return;
    LookAhead(PushFocusArea()._x);
    Zoom();
    _currentLookAheadX = Glide(_currentLookAheadX, _targetLookAheadX, _smoothing._x, _lookSmoothTimeX, Time::Frame());
    const float y =
        Glide(PlaceOf(*this)._y, _focusCentre._y + _verticalOffset, _smoothing._y, _verticalSmoothTime, Time::Frame());
    PlaceAt({_focusCentre._x + _currentLookAheadX, y});
}

Point CameraFollow::PushFocusArea()
{
    const BoxCollider& box = Hero().controller->Box();
    const Point under = box.BoundsMin().Flat() - (_focusCentre - _focusAreaSize / 2);
    const Point over = box.BoundsMax().Flat() - (_focusCentre + _focusAreaSize / 2);
    const Point shift{under._x < 0 ? under._x : std::max(over._x, 0.0f),
                      under._y < 0 ? under._y : std::max(over._y, 0.0f)};
    _focusCentre += shift;
    return shift;
}

void CameraFollow::LookAhead(float pushed)
{
    if (pushed != 0)
        _lookAheadDirX = Sign(pushed);
    const float full = _lookAheadDirX * _lookAheadDstX;
    if (pushed * Hero().controller->playerInput._x > 0)
        _targetLookAheadX = full;
    else if (pushed != 0 || Hero().isFacingRight() == (_currentLookAheadX >= 0))
        _targetLookAheadX = Lerp(_currentLookAheadX, full, 0.25f);
}

void CameraFollow::Zoom()
{
    const auto approach = [this](float size, float rate) {
        _camera->_size = Lerp(_camera->_size, size, std::min(rate * Time::Frame(), 1.0f));
    };
    if (_zoomSize > 0)
        approach(_zoomSize, _zoomSpeed);
    else if (_allowAutoZoomIn && _idleTime >= _timeDelay)
        approach(_maxSize * _minPercent / 100, _speed);
    else
        approach(_maxSize, 3 * _speed);
}

void CameraFollow::PlaceAt(Point focus)
{
    // If an arena is narrower than the screen, the camera is at its middle.
    const auto inside = [](float value, float low, float high) {
        return low > high ? (low + high) / 2 : Clamp(value, low, high);
    };
    const Point half{CameraHalfWidth(), _camera->_size}, low = _min + half, high = _max - half;
    Owner().SetWorldPosition({inside(focus._x, low._x, high._x), inside(focus._y, low._y, high._y), -10});
}

}
