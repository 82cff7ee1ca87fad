#include "engine/draw/line.h"
#include "engine/scene/needed.h"
#include "games/adventure/adventure.h"
#include "games/adventure/fighting/enemy_support.h"

namespace adventure {

enum class LaserType { Normal, Reflect };
DESCRIBE_ENUM(LaserType, Normal, Reflect)

/// A beam, drawn by the Line of its object. It goes to a point, or upwards from its start and on from mirror to mirror.
class LaserObstacle final : public Component {
    void OnStart() override
    {
        for (int i = 0; _laserContactFX && i < _numberReflect; ++i)
            _contactFXList.push_back(&Copy(*_laserContactFX, &Owner()));
    }

    void OnFrame() override
    {
        const Point start = _startPoint->WorldPosition().Flat();
        Get<Line>()->SetPoints({start});
        if (_type == LaserType::Reflect)
            Bounce(start);
        else {
            const Point way = _endPoint->WorldPosition().Flat() - start;
            Shine(start, Direction(way), Length(way), {~0u});
        }
        for (size_t i = 0; i < _contactFXList.size(); ++i) {
            _contactFXList[i]->SetShown(i + 1 < Get<Line>()->Count());
            if (_contactFXList[i]->IsOn())
                _contactFXList[i]->SetWorldPosition(Get<Line>()->At(i + 1));
        }
    }

    void Bounce(Point from)
    {
        Point direction = Direction(_startPoint->WorldMatrix()._y.Flat());
        float remaining = _laserLength;
        for (int segment = 0; segment < _numberReflect; ++segment) {
            const CastHit hit = Shine(from, direction, remaining, _reflectLayer);
            if (!hit)
                return;
            const Point normal = hit._normal.Flat();
            direction -= normal * 2 * Dot(direction, normal);
            from = hit._point.Flat() + direction * 0.1f;
            remaining -= hit._distance;
        }
    }

    /// Adds a stretch to the beam. It passes through coins and other trigger areas.
    CastHit Shine(Point from, Point direction, float length, LayerMask layers)
    {
        for (const CastHit& hit : Physics::RayAll(from, direction, length, {layers, &Owner()})) {
            const bool isHero = IsHero(hit._object);
            if (hit._collider->IsTrigger() && !isHero)
                continue;
            Get<Line>()->Add(hit._point);
            if (isHero && Hero().isPlaying && !Hero().isBlinking && !Hero().GodMode) {
                PlaySound(_soundKillPlayer);
                Hero().TakeDamage(_damage, {}, &Owner(), hit._point);
            }
            return hit;
        }
        Get<Line>()->Add(from + direction * length);
        return {};
    }

    LaserType _type{};
    float _laserLength = 30;
    int _numberReflect = 3, _damage = 100;
    Needed<Object> _startPoint;
    Ref<Object> _laserContactFX, _endPoint;
    LayerMask _reflectLayer;
    Clip _soundKillPlayer;
    std::vector<Ref<Object>> _contactFXList;

    DESCRIBE(LaserObstacle, Component, _type, _laserLength, _numberReflect, _damage, _laserContactFX, _startPoint,
             _endPoint, _reflectLayer, _soundKillPlayer)
};
COMPONENT(LaserObstacle);

/// A stone that raises dust where it first lands, and tips over.
class SmartFallingStone final : public Component, public HearsCollision {
    void HearCollision(const Contact&) override
    {
        Spawn(_hitGroundFX, PlaceOf(*this));
        if (_playEarthQuakeOnHit)
            ShakeScreen(_eqTime, _eqSpeed, _eqSize);
        PlaySound(_soundHitGround);
        Get<Body>()->AddImpulseAt({_torgeForce * KickTime, 0}, PlaceOf(*this) + _addForcePosition);
        Remove();
    }

    float _torgeForce = 100, _eqTime = 0.1f, _eqSpeed = 60, _eqSize = 1;
    Point _addForcePosition{0, 0.5f};
    Ref<Object> _hitGroundFX;
    Clip _soundHitGround;
    bool _playEarthQuakeOnHit = true;

    DESCRIBE(SmartFallingStone, Component, _torgeForce, _eqTime, _eqSpeed, _eqSize, _addForcePosition, _hitGroundFX,
             _soundHitGround, _playEarthQuakeOnHit)
};
COMPONENT(SmartFallingStone);

enum class TRUCKLEPOS { LEFT, RIGHT };
DESCRIBE_ENUM(TRUCKLEPOS, LEFT, RIGHT)

/// Two platforms that hang on one rope. When somebody stands on one platform, it sinks, and the other rises up to its
/// limit.
class TruckleController final : public Component {
public:
    void PlayerStandOn(TRUCKLEPOS side) { _load = _load != 0 ? _load : side == TRUCKLEPOS::RIGHT ? 1 : -1; }
    void PlayerLeave(TRUCKLEPOS side) { _load = (_load > 0) == (side == TRUCKLEPOS::RIGHT) ? 0 : _load; }

private:
    static float HeightOf(const Ref<Object>& object) { return object->WorldPosition()._y; }

    void OnFrame() override
    {
        const float room = _load > 0   ? HeightOf(_limitLeftPoint) - HeightOf(_firstPlatform)
                           : _load < 0 ? HeightOf(_secondPlatform) - HeightOf(_limitRightPoint)
                                       : -_leftRise;
        const float step = Towards(0.0f, room, (_load != 0 ? _speedHasPlayer : _speedNoPlayer) * Time::Frame());
        if (step == 0)
            return;
        _leftRise += step;
        Lift(*_firstPlatform, step);
        Lift(*_secondPlatform, -step);
        if (Line* rope = Get<Line>()) {
            rope->SetPoint(0, _firstPlatform->Position());
            rope->SetPoint(rope->Count() - 1, _secondPlatform->Position());
        }
    }

    static void Lift(Object& platform, float step)
    {
        platform.SetPosition(platform.Position() + Point3{0, step, 0});
        for (const Controller2D& rider : All<Controller2D>()) // a rider left behind would no longer weigh it down
            if (rider.Ground() == &platform)
                MoveBy(rider, {0, step});
    }

    Needed<Object> _firstPlatform, _secondPlatform;
    Ref<Object> _limitLeftPoint, _limitRightPoint;
    float _speedHasPlayer = 2, _speedNoPlayer = 1, _leftRise = 0;
    int _load = 0; // 1 if somebody stands on the right platform, -1 on the left one, 0 on neither

    DESCRIBE(TruckleController, Component, _firstPlatform, _secondPlatform, _limitLeftPoint, _limitRightPoint,
             _speedHasPlayer, _speedNoPlayer)
};
COMPONENT(TruckleController);

/// Notices whether the hero or a ball stands on one of the two platforms.
class TruckleTrigger final : public Component {
    void OnFrame() override
    {
        IsLoaded() ? _truckleController->PlayerStandOn(_pos) : _truckleController->PlayerLeave(_pos);
    }

    bool IsLoaded() const
    {
        for (const CastHit& hit : Physics::InBox(PlaceOf(*this) + _offset, _checkSize, 0, {_detectLayer, &Owner()}))
            if (const Controller2D* rider = hit._object->Get<Controller2D>(); rider && rider->Ground() == &Owner())
                return true;
        return false;
    }

    LayerMask _detectLayer;
    TRUCKLEPOS _pos{};
    Needed<TruckleController> _truckleController;
    Point _checkSize{1, 0.5f}, _offset;

    DESCRIBE(TruckleTrigger, Component, _detectLayer, _pos, _truckleController, _checkSize, _offset)
};
COMPONENT(TruckleTrigger);

}
