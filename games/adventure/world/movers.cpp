#include "games/adventure/world/movers.h"
#include "engine/draw/line.h"
#include "engine/motion/tween.h"
#include "games/adventure/play/game_manager.h"
#include "games/kit/usual_frames.h"
#include <cmath>

namespace adventure {

COMPONENT(SimplePathedMoving);
COMPONENT(FollowObject);

float Eased(float part, float easeAmount)
{
    const float done = std::pow(part, easeAmount + 1);
    return done / (done + std::pow(1 - part, easeAmount + 1));
}

void Route::Begin(Point start)
{
    _start = start;
    _from = 0;
    _direction = 1;
    _part = 0;
}

float Route::NextPart() const
{
    if (Time::Now() < _nextMoveTime)
        return _part;
    return std::min(_part + Time::Frame() * speed / std::max(Length(Leg()), 0.001f), 1.0f);
}

Point Route::Leg() const { return (At(_from + _direction) - At(_from)) * float(_direction); }
Point Route::Next() const { return Lerp(At(_from), At(_from + _direction), Eased(NextPart(), easeAmount)); }

Route::Reached Route::Advance()
{
    _part = NextPart();
    if (_part < 1)
        return Reached::Nothing;
    const int count = int(localWaypoints.size());
    _part = 0;
    _from = (_from + _direction) % count;
    Rest();
    if (cyclic || (_from > 0 && _from < count - 1))
        return Reached::Waypoint;
    _direction = _from == 0 ? 1 : -1;
    return Reached::End;
}

void SimplePathedMoving::Init(float delayOnStart, std::vector<Point> localWaypoints, float speed, bool loop)
{
    _delayOnStart = delayOnStart;
    _route.localWaypoints = std::move(localWaypoints);
    _route.speed = speed;
    _loop = loop;
}

Routine SimplePathedMoving::Travel()
{
    if (!_use || _route.localWaypoints.size() < 2)
        co_return;
    co_await Until([this] { return !_manualControl; });
    co_await Seconds(_delayOnStart);
    for (_route.Begin(PlaceOf(*this));; co_await NextFrame()) {
        MoveBy(*this, _route.Next() - PlaceOf(*this));
        const Route::Reached reached = _route.Advance();
        if (reached != Route::Reached::Nothing && DistanceToHero(*this) < _playSoundWhenPlayerInRange)
            PlaySound(_soundWhenMoveNextTarget);
        if (reached == Route::Reached::End && !_loop)
            co_return;
    }
}

void FollowObject::OnLateFrame()
{
    if (target)
        Owner().SetWorldPosition(target->WorldPosition());
}

// ---- rotating objects ----

enum class StartDirection { Left, Right };
DESCRIBE_ENUM(StartDirection, Left, Right)

/// Swings to and fro, from the middle.
class SmartRotationObject final : public Component, public ICanTakeDamage {
    void OnStart() override
    {
        _side = _startDirection == StartDirection::Left ? -1 : 1;
        if (Collider* collider = _disableColliderWhenWork ? Get<Collider>() : nullptr)
            collider->SwitchOn(false);
    }
    void OnFrame() override
    {
        _part = std::min(_part + Time::Frame() * _speed / (2 * _angle), 1.0f);
        Owner().SetAngle(_side * Lerp(-_angle, _angle, Eased(_part, _easeAmount)));
        if (_part < 1)
            return;
        _part = 0;
        _side = -_side;
    }
    void TakeDamage(int, Point, Object*, Point3) override { PlaySound(_soundHit); }

    StartDirection _startDirection{};
    bool _disableColliderWhenWork = false;
    float _angle = 45, _speed = 1, _easeAmount = 0, _part = 0.5f, _side = 1;
    Clip _soundHit;

    DESCRIBE(SmartRotationObject, Component, _startDirection, _disableColliderWhenWork, _angle, _speed, _easeAmount,
             _soundHit)
};
COMPONENT(SmartRotationObject);

static void TurnBy(Object& object, float degrees) { object.SetAngle(object.Angles()._z + degrees); }

enum class RotateType { Clk, CClk };
DESCRIBE_ENUM(RotateType, Clk, CClk)

class RotateAround final : public Component {
    void OnFrame() override
    {
        TurnBy(Owner(), std::abs(_speed) * (_rotateType == RotateType::Clk ? -1 : 1) * UsualFrames());
    }
    RotateType _rotateType{};
    float _speed = 0.5f; // degrees per 1/60 s

    DESCRIBE(RotateAround, Component, _rotateType, _speed)
};
COMPONENT(RotateAround);

class AutoRotate final : public Component {
    void OnFrame() override { TurnBy(Owner(), _speed * Time::Frame()); }
    float _speed = 100;

    DESCRIBE(AutoRotate, Component, _speed)
};
COMPONENT(AutoRotate);

class AutoRotateStep final : public Component {
    void OnStart() override
    {
        Every(_rate + 1 / _speedRotate, _delayOnStart,
              [this] { Tween::TurnBy(*_target, _angleStep, 1 / _speedRotate).Ease(Ease::Linear); });
    }
    float _delayOnStart = 0, _rate = 1, _angleStep = 45, _speedRotate = 10;
    Ref<Object> _target;

    DESCRIBE(AutoRotateStep, Component, _delayOnStart, _rate, _angleStep, _speedRotate, _target)
};
COMPONENT(AutoRotateStep);

/// Turns its target by a step when it is hit.
class RotateObjController final : public Component, public ICanTakeDamage {
    void TakeDamage(int, Point, Object*, Point3) override
    {
        if (_turning.IsRunning())
            return;
        Animate(*this, "open", true);
        _turning = Tween::TurnBy(*_target, _angleStep, 1 / _speedRotate).Ease(Ease::Linear).Then(While(this, [this] {
            Animate(*this, "open", false);
        }));
    }
    float _angleStep = 45, _speedRotate = 10;
    Ref<Object> _target;
    Tween _turning;

    DESCRIBE(RotateObjController, Component, _angleStep, _speedRotate, _target)
};
COMPONENT(RotateObjController);

class WheelRotation final : public Component {
    void OnStart() override { _lastPos = PlaceOf(*this); }
    void OnFrame() override
    {
        const Point moved = PlaceOf(*this) - _lastPos;
        if (moved != Point{})
            TurnBy(Owner(), (moved._x > 0 || moved._y > 0 ? -_speed : _speed) * Time::Frame());
        _lastPos = PlaceOf(*this);
    }
    float _speed = 300;
    Point _lastPos;

    DESCRIBE(WheelRotation, Component, _speed)
};
COMPONENT(WheelRotation);

/// Draws the Line of its object through the shown children of another object.
class DrawLineHelper final : public Component {
    void OnFrame() override
    {
        std::vector<Point3> points;
        for (size_t i = 0; i < Paths->ChildCount(); ++i)
            if (Paths->Child(i).IsOn())
                points.push_back(Paths->Child(i).WorldPosition() - Point3{0, 0, 0.1f});
        if (points.size() >= 2)
            Get<Line>()->SetPoints(std::move(points));
        SwitchOn(_updateOnPlay);
    }
    Ref<Object> Paths;
    bool _updateOnPlay = false;

    DESCRIBE(DrawLineHelper, Component, Paths, _updateOnPlay)
};
COMPONENT(DrawLineHelper);

}
