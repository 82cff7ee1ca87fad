#include "core/extensions/collections.h"
#include "engine/draw/sprite.h"
#include "engine/motion/follow.h"
#include "engine/physics/body.h"
#include "engine/scene/needed.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/game_manager.h"
#include "games/adventure/world/movers.h"
#include <algorithm>
#include <cmath>

namespace adventure {

/// An object that moves, such as a platform. It carries whatever stands on it, and pushes whatever is in its way.
class Carrier : public RaycastController {
public:
    static constexpr int Order = -10; // before its passengers move by themselves

protected:
    struct PassengerMovement {
        Ref<Controller2D> _passenger;
        Point _step;
        bool _standingOnPlatform, _moveBeforePlatform;
    };

    bool FindPassengers(Point step)
    {
        UpdateRaycastOrigins();
        _moves.clear();
        const float across = Sign(step._x), up = Sign(step._y);
        for (int ray = 0; step._y != 0 && ray < _verticalRayCount; ++ray)
            if (const CastHit hit = Feel(UprightRayOrigin(up, ray), {0, up}, std::abs(step._y)))
                Add(hit, {up > 0 ? step._x : 0, step._y - (hit._distance - skinWidth) * up}, up > 0, true);
        for (int ray = 0; step._x != 0 && ray < _horizontalRayCount; ++ray)
            if (const CastHit hit = IsCalled(Owner(), "Through")
                                        ? CastHit{}
                                        : Feel(SideRayOrigin(across, ray), {across, 0}, std::abs(step._x)))
                Add(hit, {step._x - (hit._distance - skinWidth) * across, -skinWidth}, false, true);
        for (int ray = 0; (step._y < 0 || (step._y == 0 && step._x != 0)) && ray < _verticalRayCount; ++ray)
            if (const CastHit hit = Feel(UprightRayOrigin(1, ray), {0, 1}, skinWidth))
                Add(hit, step, true, false);
        return !_moves.empty();
    }

    void MoveWithPassengers(Point step)
    {
        MovePassengers(true);
        MoveBy(*this, step);
        MovePassengers(false);
    }

    LayerMask _passengerMask;
    Route _route;

private:
    CastHit Feel(Point from, Point direction, float length) const
    {
        const CastHit hit = Physics::Ray(from, direction, length + skinWidth, {_passengerMask, &Owner()});
        const bool passesBelow = direction._y < 0 && IsCalled(Owner(), "Through");
        return hit && hit._distance > 0 && !passesBelow ? hit : CastHit{};
    }

    void Add(const CastHit& hit, Point step, bool standing, bool before)
    {
        const Ref<Controller2D> passenger = hit._object->Get<Controller2D>();
        if (passenger && std::ranges::find(_moves, passenger, &PassengerMovement::_passenger) == _moves.end())
            _moves.push_back({passenger, step, standing, before});
    }

    void MovePassengers(bool before)
    {
        for (const PassengerMovement& move : _moves)
            if (move._passenger && move._moveBeforePlatform == before)
                move._passenger->Move(move._step, move._standingOnPlatform);
    }

    std::vector<PassengerMovement> _moves;

    DESCRIBE(Carrier, RaycastController, _passengerMask, _route)
};

/// Travels its route, or sticks to another object.
class PlatformController final : public Carrier, public IListener {
public:
    bool isStop = true, isManualControl = false, allowMoving = true;

    void Play()
    {
        if (isManualControl)
            return;
        isStop = false;
        _route.Rest();
    }

private:
    void IOnStopMovingOn() override { isStop = true; }
    void IOnStopMovingOff() override { isStop = false; }
    void IOnRespawn() override
    {
        if (!_moveWhenPlayer) // only a platform that waits for the hero returns to its start, where he can reach it
            return;
        _route.Begin(_route._start);
        MoveBy(*this, _route._start - PlaceOf(*this));
        allowMoving = true;
    }

    void OnStart() override
    {
        std::vector<Point> marked;
        for (size_t i = 0; Paths && i < Paths->ChildCount(); ++i)
            if (Paths->Child(i).IsOn())
                marked.push_back(Paths->Child(i).Position().Flat());
        if (marked.size() >= 2)
            _route.localWaypoints = marked;
        _route.Begin(PlaceOf(*this));
        After(_delayStart, [this] { Play(); });
    }

    void OnLateFrame() override
    {
        if (!allowMoving || isStop || Time::Frame() == 0)
            return;
        const Point step = (_followTarget ? _followTarget->WorldPosition().Flat() : _route.Next()) - PlaceOf(*this);
        if (!FindPassengers(step) && _moveWhenPlayer)
            return;
        MoveWithPassengers(step);
        if (_followTarget)
            return;
        const Route::Reached reached = _route.Advance();
        allowMoving = _isLoop || _route._from < int(_route.localWaypoints.size()) - 1;
        if (reached == Route::Reached::End && _isLoop && DistanceToHero(*this) < 8)
            PlaySound(_soundEndPoint);
        if (_lookAtNextPoint)
            Owner().SetAngle(LerpAngle(Owner().Angles()._z, DegreesOf(_route.Leg()) + _lookAtOffset, _speedLook));
    }

    Ref<Object> Paths, _followTarget;
    bool _isLoop = true, _moveWhenPlayer = false, _lookAtNextPoint = false;
    float _delayStart = 0, _lookAtOffset = 0, _speedLook = 1;
    Clip _soundEndPoint;

    DESCRIBE(PlatformController, Carrier, allowMoving, Paths, _followTarget, _isLoop, _moveWhenPlayer, _lookAtNextPoint,
             _delayStart, _lookAtOffset, _speedLook, _soundEndPoint, Play)
};
COMPONENT(PlatformController);

/// A switch. Each hit starts or stops its platform.
class PlatformControllerSwitcher final : public Component, public ICanTakeDamage, public IBox, public IObstacle {
    int Overcome() const override { return !_isStop; }
    void TakeDamage(int, Point, Object*, Point3) override { BoxHit(); }
    void OnCreate() override
    {
        _targetControl->isManualControl = true;
        _targetControl->isStop = _isStop;
    }
    void BoxHit() override
    {
        if (_hitInFrame == Time::FrameNumber())
            return;
        _hitInFrame = Time::FrameNumber();
        _targetControl->isStop = _isStop = !_isStop;
        Animate(*this, "open", !_isStop);
        PlaySound(_sound);
    }
    Needed<PlatformController> _targetControl;
    bool _isStop = true;
    uint64_t _hitInFrame = 0;
    Clip _sound;

    DESCRIBE(PlatformControllerSwitcher, Component, _targetControl, _isStop, _sound)
};
COMPONENT(PlatformControllerSwitcher);

enum class RespawnType { PlayerDead, AfterTime };
DESCRIBE_ENUM(RespawnType, PlayerDead, AfterTime)

/// Shakes and drops when the hero is on it or under it, and breaks on the ground.
class StandFallingSpikedObject final : public Carrier, public IListener {
    void IOnRespawn() override { RespawnPos(); }
    void IOnStopMovingOn() override { _isStop = true; }
    void IOnStopMovingOff() override { _isStop = false; }

    void OnStart() override
    {
        _route.localWaypoints = {{}, {0, -100}};
        _route.Begin(PlaceOf(*this));
        Start(Work());
    }

    bool IsHeroNear() const
    {
        const Point away = PlaceOf(Hero()) - PlaceOf(*this);
        return Hero().controller->Ground() == &Owner() ||
               (std::abs(away._x) < _detectPlayerDistanceX && away._y < 0 && -away._y < _detectPlayerDistanceY);
    }

    bool HasLanded() const
    {
        for (const CastHit& hit : Physics::InCircle(PlaceOf(*this) - Point{0, 1}, 0.2f,
                                                    {GameManager::Instance->groundLayer, &Owner(), false}))
            if (!hit._object->Get<StandFallingSpikedObject>())
                return true;
        return false;
    }

    Routine Work()
    {
        co_await Until([this] { return IsHeroNear() && !_isStop; });
        if (_respawnType == RespawnType::AfterTime)
            After(_delayRespawn, [this] { RespawnPos(); });
        Animate(*this, "shake");
        for (float left = _fallingDelay; left > 0; left -= _isStop ? 0 : Time::Frame())
            co_await NextFrame();
        PlaySound(_soundFalling);
        for (; !HasLanded() && _route._direction > 0; co_await NextFrame())
            if (const Point step = _route.Next() - PlaceOf(*this); !_isStop) {
                FindPassengers(step);
                MoveWithPassengers(step);
                _route.Advance();
            }
        Spawn(_destroyFX, PlaceOf(*this));
        PlaySound(_soundDestroy);
        SetWhole(false);
    }

    void SetWhole(bool whole) // hides only the look, because the object must go on listening
    {
        _look->SetShown(whole);
        Box().SwitchOn(whole);
    }

    void RespawnPos()
    {
        StopAll();
        _route.Begin(_route._start);
        MoveBy(*this, _route._start - PlaceOf(*this));
        Animate(*this, "reset");
        SetWhole(true);
        After(0, [this] { Start(Work()); }); // not at once, because a respawning hero hasn't left this place yet
    }

    RespawnType _respawnType{};
    float _delayRespawn = 1, _detectPlayerDistanceX = 3, _detectPlayerDistanceY = 5, _fallingDelay = 1;
    Needed<Object> _look;
    Ref<Object> _destroyFX;
    Clip _soundFalling, _soundDestroy;
    bool _isStop = false;

    DESCRIBE(StandFallingSpikedObject, Carrier, _respawnType, _delayRespawn, _detectPlayerDistanceX,
             _detectPlayerDistanceY, _fallingDelay, _look, _destroyFX, _soundFalling, _soundDestroy)
};
COMPONENT(StandFallingSpikedObject);

/// A plank that falls a moment after somebody has stepped on it.
class Bridge final : public Component, public IStandOnEvent, public IListener, public ILooseGround, public IFleeting {
    void OnStart() override { _oriPos = Owner().Position(); }
    void IOnRespawn() override { PutBack(); }
    void StandOnEvent(Object&) override
    {
        if (!_falling)
            _falling = Start(Fall());
    }

    Routine Fall()
    {
        PlaySound(_soundBridge);
        Animate(*this, "Shake");
        co_await Seconds(_delayFalling);
        Get<Collider>()->SwitchOn(false);
        const bool returns = _respawnType == RespawnType::AfterTime;
        for (float time = 0; time < (returns ? _delayRespawn : 3); time += Time::Frame()) {
            Owner().SetPosition(_oriPos + Point3(Physics::Gravity * time * time / 2));
            co_await NextFrame();
        }
        if (returns)
            PutBack();
    }

    void PutBack()
    {
        Stop(_falling);
        Owner().SetPosition(_oriPos);
        Get<Collider>()->SwitchOn(true);
        Animate(*this, "reset");
    }

    RespawnType _respawnType{};
    float _delayRespawn = 3, _delayFalling = 0.5f;
    Clip _soundBridge;
    Point3 _oriPos;
    Ref<Job> _falling;

    DESCRIBE(Bridge, Component, _respawnType, _delayRespawn, _delayFalling, _soundBridge)
};
COMPONENT(Bridge);

/// Rolls, falls, turns at walls, and is knocked away by a hit.
class SimpleGravityObject final : public Component, public ICanTakeDamage, public ILooseGround {
public:
    void AddForce(Point force) { _velocity = force; }
    void Flip() { _speed = -_speed; }

private:
    void OnLateFrame() override
    {
        Controller2D& controller = *Get<Controller2D>();
        const Controller2D::CollisionInfo& met = controller.collisions;
        _velocity._x = Glide(_velocity._x, _speed, _velocityXSmoothing, met.below ? 0.1f : 0.2f, Time::Frame());
        _velocity._y -= _gravity * Time::Frame();
        controller.Move(_velocity * Time::Frame());
        if (met.above || met.below)
            _velocity._y = 0;
        if (IStandOnEvent* ground = controller.Ground() ? controller.Ground()->Get<IStandOnEvent>() : nullptr)
            ground->StandOnEvent(Owner());
        else if ((met.left && _speed < 0) || (met.right && _speed > 0))
            Flip();
    }

    void TakeDamage(int, Point, Object* instigator, Point3) override
    {
        if (!_canBeHit)
            return;
        AddForce(instigator && instigator->WorldPosition()._x > PlaceOf(*this)._x ? -_forceBeHit : _forceBeHit);
        PlaySound(_soundHit);
    }

    float _speed = 0, _gravity = 35, _velocityXSmoothing = 0;
    Point _velocity, _forceBeHit{2, 0};
    bool _canBeHit = true;
    Clip _soundHit;

    DESCRIBE(SimpleGravityObject, Component, _speed, _gravity, _forceBeHit, _canBeHit, _soundHit, AddForce, Flip)
};
COMPONENT(SimpleGravityObject);

class Spring final : public Component, public IStandOnEvent {
    void StandOnEvent(Object& instigator) override
    {
        if (IsHero(&instigator))
            Push();
    }
    void Push()
    {
        Hero().SetForce({Hero().velocity._x, _pushUp}, true);
        Animate(*this, "push");
        PlaySound(_soundEffect);
    }
    float _pushUp = 0;
    Clip _soundEffect;

    DESCRIBE(Spring, Component, _pushUp, _soundEffect, Push)
};
COMPONENT(Spring);

/// Cracks under a foot, crumbles, and comes back.
class DestroyPlatform final : public Component, public IStandOnEvent, public IFleeting {
    void StandOnEvent(Object&) override
    {
        if (!_crumbling)
            _crumbling = Start(Crumble());
    }
    Routine Crumble()
    {
        const Picture whole = Get<Sprite>()->GetPicture();
        PlaySound(_contactSound);
        Get<Sprite>()->SetPicture(_crackedImage);
        Spawn(_smokeFX, PlaceOf(*this));
        co_await Seconds(_timeLive);
        Spawn(_destroyFX, PlaceOf(*this));
        SetWhole(false);
        co_await Seconds(_goBackIn);
        Get<Sprite>()->SetPicture(whole);
        SetWhole(true);
    }
    void SetWhole(bool whole)
    {
        Get<Sprite>()->SwitchOn(whole);
        Get<Collider>()->SwitchOn(whole);
    }
    Picture _crackedImage;
    float _timeLive = 2, _goBackIn = 3;
    Ref<Object> _destroyFX, _smokeFX;
    Clip _contactSound;
    Ref<Job> _crumbling;

    DESCRIBE(DestroyPlatform, Component, _crackedImage, _timeLive, _goBackIn, _destroyFX, _smokeFX, _contactSound)
};
COMPONENT(DestroyPlatform);

/// A row of platforms. Two neighbours are there at a time.
class ShowHidePlatformer final : public Component {
    void OnStart() override
    {
        ShowCurrent();
        Every(_showTime, [this] {
            _current = _isStop ? _current : PlaceInTurn(_platformers, _current + 1);
            ShowCurrent();
        });
    }
    void ShowCurrent()
    {
        for (size_t i = 0; i < _platformers.size(); ++i)
            _platformers[i]->SetShown(i == _current || (i + 1) % _platformers.size() == _current);
        if (Distance(_platformers.at(_current)->WorldPosition().Flat(), PlaceOf(Hero())) < 8)
            PlaySound(_sound);
    }
    std::vector<Ref<Object>> _platformers;
    float _showTime = 1;
    size_t _current = 0;
    bool _isStop = false;
    Clip _sound;

    DESCRIBE(ShowHidePlatformer, Component, _platformers, _showTime, _isStop, _sound)
};
COMPONENT(ShowHidePlatformer);

/// A body that can fall. When the hero respawns, the body returns to its first place and stays there.
class FallingObj final : public Component, public IListener {
    void OnStart() override { _originalPos = Owner().Position(); }
    void Hold()
    {
        Get<Body>()->SetVelocity({});
        Get<Body>()->SetSpin(0);
        Get<Body>()->SetKind(BodyKind::Moved);
    }
    void IOnRespawn() override
    {
        Hold();
        Owner().SetPosition(_originalPos);
        Owner().SetAngle(0);
    }
    void IOnStopMovingOn() override
    {
        _isFalling = Get<Body>()->Velocity()._y != 0;
        Hold();
    }
    void IOnStopMovingOff() override
    {
        if (_isFalling)
            Get<Body>()->SetKind(BodyKind::Dynamic);
    }
    Point3 _originalPos;
    bool _isFalling = false;

    DESCRIBE(FallingObj, Component)
};
COMPONENT(FallingObj);

}
