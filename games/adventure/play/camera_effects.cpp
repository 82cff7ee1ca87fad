#include "engine/motion/tween.h"
#include "engine/scene/needed.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/camera_follow.h"
#include "games/adventure/play/game_manager.h"
#include "games/adventure/play/menus.h"

namespace adventure {

class ZoomZone final : public Component, public HearsTrigger {
    void HearTriggerEnter(const Contact& contact) override
    {
        if (IsHero(contact._object))
            CameraFollow::Instance->ZoomIn(_orthographicSize);
    }
    void HearTriggerLeave(const Contact& contact) override
    {
        if (IsHero(contact._object))
            CameraFollow::Instance->ZoomOut();
    }
    float _orthographicSize = 2.5f;

    DESCRIBE(ZoomZone, Component, _orthographicSize)
};
COMPONENT(ZoomZone);

/// Acts once: shows what is ahead, narrows the camera's limits to it, walks the hero in and shuts a gate behind him.
class CameraLookPoint final : public TriggerEvent, public IObstacle {
    int Overcome() const override { return _isWorked; }

    void OnContactPlayer() override
    {
        if (!_isWorked)
            Start(Look());
    }

    Routine Look()
    {
        _isWorked = true;
        const Ref<CameraFollow> camera = CameraFollow::Instance;
        if (_setCameraLimitMin)
            camera->_min._x = _limitMinPos->WorldPosition()._x;
        if (_setCameraLimitMax)
            camera->_max._x = _limitMaxPos->WorldPosition()._x;
        HoldPlay(true);
        PlaySound(_soundShowUp);
        Point3 home = camera->Owner().WorldPosition();
        const Point3 target = _targetCameraLook->WorldPosition();
        co_await Slide(camera->Owner(), {target._x, target._y, home._z}, _cameraMoveToSpeed);
        if (_setCameraLimitMin)
            home._x = camera->LeftmostPlace();
        co_await Slide(camera->Owner(), home, _cameraMoveBackSpeed);
        if (_movePlayerToPoint) {
            const Point3 spot = _movePlayerToPointPos->WorldPosition();
            co_await Slide(Hero().Owner(), {spot._x, PlaceOf(Hero())._y, spot._z}, _movePlayerSpeed);
            GameManager::Instance->SaveCheckPoint(spot.Flat()); // the last checkpoint is outside the new limits
        }
        if (_activeGate) {
            _theGate->Show();
            co_await Seconds(_delayGate);
        }
        HoldPlay(false);
        _looked.Raise();
    }

    static Tween Slide(Object& object, Point3 to, float speed)
    {
        return Tween::MoveToWorld(object, to, 1 / speed).Ease(Ease::Linear);
    }

    static void HoldPlay(bool holds)
    {
        Hero().Frozen(holds);
        MenuManager::Instance->TurnController(!holds);
        CameraFollow::Instance->isFollowing = !holds;
        GroupEnemySystemUI::Instance->ShowWarning(holds);
    }

    bool _setCameraLimitMin = true, _setCameraLimitMax = true, _movePlayerToPoint = true, _activeGate = true;
    Needed<Object> _targetCameraLook;
    Ref<Object> _limitMinPos, _limitMaxPos, _movePlayerToPointPos, _theGate; // needed if their switches are on
    float _cameraMoveToSpeed = 1, _cameraMoveBackSpeed = 2, _movePlayerSpeed = 1.5f, _delayGate = 1;
    Clip _soundShowUp;
    Event<> _looked; // the hero is free again
    bool _isWorked = false;

    DESCRIBE(CameraLookPoint, TriggerEvent, _setCameraLimitMin, _setCameraLimitMax, _movePlayerToPoint, _activeGate,
             _targetCameraLook, _limitMinPos, _limitMaxPos, _movePlayerToPointPos, _theGate, _cameraMoveToSpeed,
             _cameraMoveBackSpeed, _movePlayerSpeed, _delayGate, _soundShowUp, _looked)
};
COMPONENT(CameraLookPoint);

/// A layer of the background. When the camera moves, this layer moves by `_speed` percent of the same distance.
class FollowPlayerOffset final : public Component {
public:
    static constexpr int Order = 50; // after the camera has moved

private:
    void OnCreate() override
    {
        _start = Owner().WorldPosition();
        _cameraStart = PlaceOf(*Camera::Main());
    }
    void OnLateFrame() override
    {
        if (const Camera* camera = Camera::Main())
            Owner().SetWorldPosition(_start + Point3((PlaceOf(*camera) - _cameraStart) * _speed / 100));
    }
    float _speed = 1;
    Point3 _start;
    Point _cameraStart;

    DESCRIBE(FollowPlayerOffset, Component, _speed)
};
COMPONENT(FollowPlayerOffset);

/// A simple camera that follows an object, for scenes without a hero.
class CameraController final : public Component {
    void OnStart() override { _target = _target ? _target.Get() : FindObject("Character"); }
    void OnFrame() override
    {
        if (!_target)
            return;
        const Point3 goal{_target->WorldPosition()._x + 1, _target->WorldPosition()._y, -15};
        Owner().SetWorldPosition(
            Lerp(Owner().WorldPosition(), goal, std::min(_trackingSpeed * 3 * Time::Frame(), 1.0f)));
    }
    Ref<Object> _target;
    float _trackingSpeed = 2;

    DESCRIBE(CameraController, Component, _target, _trackingSpeed)
};
COMPONENT(CameraController);

class CameraAutoZoomInOutUI final : public Component {
    void OnStart() override
    {
        Tween::Value(*this, _minSize, _maxSize, 1 / _speed, [this](float size) { Get<Camera>()->_size = size; })
            .Ease(Ease::Linear)
            .ThereAndBack(-1);
    }
    float _speed = 1, _minSize = 4, _maxSize = 5;

    DESCRIBE(CameraAutoZoomInOutUI, Component, _speed, _minSize, _maxSize)
};
COMPONENT(CameraAutoZoomInOutUI);

}
