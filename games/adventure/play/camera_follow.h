#pragma once
#include "engine/core.h"
#include "engine/draw/camera.h"

namespace adventure {

/// The camera. It follows the hero, unless he only moves within a small area (_focusAreaSize). It shows more of what is
/// ahead of him than of what is behind him, and nothing outside the level.
class CameraFollow final : public Component {
public:
    static inline Ref<CameraFollow> Instance;

    void DoFollowPlayer();
    void ZoomIn(float value) { _zoomSize = value; }
    void ZoomOut() { _zoomSize = 0; }
    float CameraHalfWidth() const { return _camera->_size * _camera->Aspect(); }
    float LeftmostPlace() const { return std::min(_min._x + CameraHalfWidth(), (_min._x + _max._x) / 2); }

    Point _min, _max; // limits of the view and of the hero, who loses a life if he falls below them
    bool isFollowing = true;
    bool manualControl = false; // true: AdventurePlayer calls DoFollowPlayer after each move of the hero

private:
    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void OnLateFrame() override;
    Point PushFocusArea();
    void LookAhead(float pushed);
    void Zoom();
    void PlaceAt(Point focus);

    float _limitLeft = -6, _limitRight = 1000, _limitDown = -3, _limitUp = 1000;
    float _verticalOffset = 0, _lookAheadDstX = 0, _lookSmoothTimeX = 0.5f, _verticalSmoothTime = 0.2f;
    Point _focusAreaSize{2, 4}, _focusCentre;
    float _currentLookAheadX = 0, _targetLookAheadX = 0, _lookAheadDirX = 0;
    Point _smoothing;

    bool _allowAutoZoomIn = false;
    float _timeDelay = 3, _speed = 10, _minPercent = 80, _zoomSpeed = 1;
    float _maxSize = 0, _idleTime = 0;
    float _zoomSize = 0; // size of the view that ZoomIn has asked for; 0: none
    Ref<Camera> _camera;

    DESCRIBE(CameraFollow, Component, _limitLeft, _limitRight, _limitDown, _limitUp, _verticalOffset, _lookAheadDstX,
             _lookSmoothTimeX, _verticalSmoothTime, _focusAreaSize, _allowAutoZoomIn, _timeDelay, _speed, _minPercent,
             _zoomSpeed)
};

}
