#include "games/adventure/bosses/arena_pieces.h"
#include "engine/draw/effects/particles.h"
#include "engine/scene/needed.h"
#include "games/adventure/adventure.h"
#include <utility>

namespace adventure {

COMPONENT(ChasingStone);

void ChasingStone::Init(float YOffset, float XOffset, bool isUseRadar)
{
    _direction = Direction(PlaceOf(Hero()) + Point{XOffset, YOffset} - PlaceOf(*this));
    _isChasingPlayer = isUseRadar;
}

void ChasingStone::OnStart()
{
    if (_direction == Point{})
        Init();
    _speed = Random::Number(_speedMin, _speedMax);
}

void ChasingStone::OnFrame()
{
    _isChasingPlayer = _isChasingPlayer && DistanceToHero(*this) > 0.1f;
    if (_isChasingPlayer) {
        _direction = Direction(PlaceOf(Hero()) - PlaceOf(*this));
        Owner().SetAngle(DegreesOf(_direction));
    }
    MoveBy(*this, _direction * _speed * Time::Frame());
}

void ChasingStone::TakeDamage(int, Point, Object*, Point3)
{
    Spawn(ExplosionFx, PlaceOf(*this));
    PlaySound(_destroySound);
    Destroy();
}

/// Smoulders on the ground under the hero, then flares up and hurts him once.
class Boss_SuperAttackFlame final : public Component, public HearsTrigger {
    void OnStart() override
    {
        for (const Ref<Object>& flames : {FX1, FX2, FX3})
            ShowIfThere(flames, false);
        Get<Collider>()->SwitchOn(false);
        if (const CastHit ground =
                Physics::Ray(PlaceOf(Hero()) + Point{0, 1}, {0, -1}, 10, {_layerGround, nullptr, false}))
            Owner().SetWorldPosition(ground._point);
        Start(Burn());
    }

    Routine Burn()
    {
        const Ref<Object> flames = _effectChoose == 2 ? FX3 : _effectChoose == 1 ? FX2 : FX1;
        co_await Seconds(_timeOn);
        Get<Collider>()->SwitchOn(true);
        flames->Show();
        PlaySound(_sound);
        co_await Seconds(_timeOff);
        flames->Get<Particles>()->Stop();
        Get<Collider>()->SwitchOn(false);
        ShowIfThere(_beginParticSys, false);
    }

    void HearTriggerEnter(const Contact& contact) override
    {
        if (!IsHero(contact._object) || IsOnLayer(*contact._object, "HidingZone"))
            return;
        Get<Collider>()->SwitchOn(false);
        Hero().TakeDamage(_damage, {}, &Owner(), {});
    }

    LayerMask _layerGround;
    float _timeOn = 1, _timeOff = 1.5f;
    int _damage = 20, _effectChoose = 0;
    Ref<Object> _beginParticSys, FX1, FX2, FX3;
    Clip _sound;

    DESCRIBE(Boss_SuperAttackFlame, Component, _layerGround, _timeOn, _timeOff, _damage, _effectChoose, _beginParticSys,
             FX1, FX2, FX3, _sound)
};
COMPONENT(Boss_SuperAttackFlame);

/// Keeps a shot upright when it flies to the left.
class HeadUp final : public Component {
    void OnStart() override { Owner().SetScale(Point3{1, Sign(DirectionOf(Owner().Angles()._z)._x), 1}); }

    DESCRIBE(HeadUp, Component)
};
COMPONENT(HeadUp);

enum class MoveType { Up2Down, Down2Up };
DESCRIBE_ENUM(MoveType, Up2Down, Down2Up)

/// A gate that slides shut behind the hero, and stays shut.
class CloseGateBoss final : public TriggerEvent {
    void OnContactPlayer() override
    {
        if (!_openManual)
            ActiveTheGate();
    }
    void SetManual() { _openManual = true; }

    void ActiveTheGate()
    {
        if (!std::exchange(_active, true))
            PlaySound(_sound);
    }

    void OnFrame() override
    {
        constexpr float Speed = 6;
        const Point closed = PlaceOf(*this) + Point{0, _moveType == MoveType::Up2Down ? _bottomLocalPos : _topLocalPos};
        if (_active)
            TheGate->SetWorldPosition(Towards(TheGate->WorldPosition().Flat(), closed, Speed * Time::Frame()));
    }

    Needed<Object> TheGate;
    MoveType _moveType{};
    float _topLocalPos = 3, _bottomLocalPos = -3;
    bool _openManual = false, _active = false;
    Clip _sound;

    DESCRIBE(CloseGateBoss, TriggerEvent, TheGate, _moveType, _topLocalPos, _bottomLocalPos, _openManual, _sound,
             ActiveTheGate, SetManual)
};
COMPONENT(CloseGateBoss);

}
