#include "games/wave_shooter/craft.h"
#include "games/wave_shooter/scene_effects.h"

namespace wave_shooter {

static void DrawBar(const Ref<Animation>& bar, Name clip, float current, float most)
{
    if (bar)
        bar->PoseAt((current > 0 ? 1 - std::min(current / most, 1.0f) : 1) * bar->Length(clip));
}

void Craft::DrawShieldBar() const { DrawBar(_shieldBar, _barAnimation, _shield, _shieldMax); }

void Craft::OnStart()
{
    _lowHealthEffect = Create(_lowHealthEffect, &Owner(), PlaceOf(Owner()), HeadingOf(Owner()));
    if (_lowHealthEffect)
        _lowHealthEffect->Hide();
    _healthMax = _health;
    _shieldMax = _shield;
    DrawBar(_healthBar, _barAnimation, _health, _healthMax);
    DrawShieldBar();
}

Routine Craft::ChangeHealth(float changeValue)
{
    constexpr float LowHealth = 0.2f;
    _health = std::min(_health + changeValue, _healthMax);
    if (changeValue < 0)
        OnHurt();
    if (changeValue < 0 && _hitAnimation != Name()) {
        Get<Animation>()->PlayClip(_hitAnimation);
        if (_defaultAnimation != Name()) {
            co_await Seconds(Get<Animation>()->Length(_hitAnimation));
            Get<Animation>()->PlayClip(_defaultAnimation);
        }
    }
    DrawBar(_healthBar, _barAnimation, _health, _healthMax);
    if (_lowHealthEffect)
        _lowHealthEffect->SetShown(_health < LowHealth * _healthMax);
    if (_health > 0 || _isDead)
        co_return;

    _isDead = true;
    Create(_deathEffect, Owner().Parent(), PlaceOf(Owner()), HeadingOf(Owner()));
    OnDeath();
    co_await Seconds(_removeDeadTime);
    Destroy();
    OnRemoved();
}

void Craft::DamageShield(float damageValue)
{
    if (_shield <= 0) {
        Start(ChangeHealth(-damageValue));
        return;
    }
    _shield -= damageValue;
    DrawShieldBar();
    OnHurt();
}

void Craft::ShieldHitEffect(Ref<Object> hitEffect, Point at, float degrees)
{
    if (_shield <= 0)
        return;
    Create(hitEffect, Owner().Parent(), at, degrees);
    if (Object* flash = Create(_shieldEffect, &Owner(), PlaceOf(Owner()), degrees + 180)) {
        flash->SetPosition({0, 0, -0.2f});
        flash->DestroyAfter(flash->Get<Animation>()->Length({}));
    }
}

void Craft::HitEffect(Ref<Object> hitEffect, Point at, float degrees)
{
    if (_shield <= 0)
        Create(hitEffect, HolderOfHits(), at, degrees);
}

void Craft::Strike(Object& foe, Object* holderOfFlash) const
{
    Create(_meleeEffect, holderOfFlash, Lerp(PlaceOf(Owner()), PlaceOf(foe), 0.5f));
    PlayOneOf(_audioMelee);
    foe.Send("ChangeHealth", -_meleeDamage);
}

}
