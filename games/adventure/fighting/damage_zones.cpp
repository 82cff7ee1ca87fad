#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/game_manager.h"

namespace adventure {

/// Pushes the hero away from what hurt him: down if he was rising, up if he was falling.
static void PushHeroFrom(Point place, Point push)
{
    Hero().SetForce({Sign(PlaceOf(Hero())._x - place._x) * push._x, -Sign(Hero().velocity._y) * push._y});
}

/// Hurts the hero when he touches it. Some of these can be jumped on instead.
class GiveDamageToPlayer final : public Component, public HearsTrigger, public IHurting {
    void HearTriggerEnter(const Contact& contact) override { HearTriggerStay(contact); }

    void HearTriggerStay(const Contact& contact) override
    {
        if (!IsHero(contact._object) || !Hero().isPlaying || Time::Now() < _nextDamage || !contact._own ||
            !contact._own->IsOn())
            return;
        if (_canBeKillOnHead && IsHeroAboveHead())
            BeJumpedOn();
        else if (_damageToPlayer != 0)
            HurtHero();
    }

    /// Uses the hero's height from one frame ago, because he can fall a third of a unit in a frame.
    bool IsHeroAboveHead() const
    {
        const float fallen = std::max(-Hero().velocity._y, 0.0f) * std::max(Time::Frame(), Time::UnscaledFrame());
        return PlaceOf(Hero())._y + fallen > (_headPoint ? *_headPoint : Owner()).WorldPosition()._y;
    }

    void BeJumpedOn()
    {
        _nextDamage = Time::Now() + _rateDamage;
        Hero().velocity = _pushPlayerBeJumpOn; // SetForce() does nothing while the hero blinks after a hit
        Hurt(Owner(), _onHeadDamage, &Owner());
    }

    void HurtHero()
    {
        _nextDamage = Time::Now() + _rateDamage;
        PushHeroFrom(PlaceOf(*this), _pushPlayerBack);
        Hurt(Hero().Owner(), _damageToPlayer, &Owner());
        if (!_isDestroyWhenHitPlayer)
            return;
        Spawn(_destroyFx, PlaceOf(*this));
        Destroy();
    }

    bool _isDestroyWhenHitPlayer = false, _canBeKillOnHead = false;
    Ref<Object> _destroyFx, _headPoint;
    int _damageToPlayer = 35, _onHeadDamage = 1;
    float _rateDamage = 0.2f;
    double _nextDamage = 0;
    Point _pushPlayerBack{8, 5}, _pushPlayerBeJumpOn{0, 6};

    DESCRIBE(GiveDamageToPlayer, Component, _isDestroyWhenHitPlayer, _canBeKillOnHead, _destroyFx, _headPoint,
             _damageToPlayer, _onHeadDamage, _rateDamage, _pushPlayerBack, _pushPlayerBeJumpOn)
};
COMPONENT(GiveDamageToPlayer);

enum class DEALDAMAGETOPLAYER { Contact, FallTo };
DESCRIBE_ENUM(DEALDAMAGETOPLAYER, Contact, FallTo)

/// Hurts objects on the target layers that touch this object, one at a time. If _repeatDamage is true, it hurts again
/// after _damageRate seconds. Otherwise, it hurts only once.
class GiveDamageToTarget final : public Component, public HearsTrigger {
    void OnEnable() override { _isWorked = false; }
    void HearTriggerEnter(const Contact& contact) override { HearTriggerStay(contact); }

    void HearTriggerStay(const Contact& contact) override
    {
        const Ref<Object> target = contact._object;
        if (_isWorked || _damage == 0 || !target || !(target->LayerBits() & _targetLayer._bits) ||
            !target->Get<ICanTakeDamage>())
            return;
        if (_deadDamageToPlayer == DEALDAMAGETOPLAYER::FallTo && Hero().velocity._y > 0)
            return;
        _isWorked = true;
        if (_repeatDamage)
            After(_damageRate, [this] { _isWorked = false; });
        Hurt(*target, _damage, _instigator ? _instigator.Get() : &Owner(), {}, _pushTargetForce);
        if (IsHero(target))
            PushHeroFrom(PlaceOf(*this), _pushTargetForce);
    }

    DEALDAMAGETOPLAYER _deadDamageToPlayer{};
    Ref<Object> _instigator; // if unset, this component's object
    int _damage = 20;
    LayerMask _targetLayer;
    Point _pushTargetForce;
    bool _repeatDamage = true, _isWorked = false;
    float _damageRate = 0.1f;

    DESCRIBE(GiveDamageToTarget, Component, _deadDamageToPlayer, _instigator, _damage, _targetLayer, _pushTargetForce,
             _repeatDamage, _damageRate)
};
COMPONENT(GiveDamageToTarget);

}
