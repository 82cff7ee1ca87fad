#include "engine/draw/sprite.h"
#include "engine/physics/body.h"
#include "engine/scene/needed.h"
#include "games/adventure/base/fades.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/game_manager.h"
#include "games/adventure/play/menus.h"
#include "games/adventure/things/items.h"

namespace adventure {

enum class BlockTyle { Destroyable, Rocky, Hidden, ChangeSprite };
DESCRIBE_ENUM(BlockTyle, Destroyable, Rocky, Hidden, ChangeSprite)

/// A box that gives something for each hit from below, then breaks or stays as a stone.
class Block final : public Component, public IBox, public ICanTakeDamage {
    bool IsBlock() const override { return true; }
    bool IsRevealed() const override { return _hits > 0; }
    void TakeDamage(int, Point, Object*, Point3) override { BoxHit(); }
    void OnStart() override { _look->SetShown(_blockTyle != BlockTyle::Hidden); }

    void BoxHit() override
    {
        const int most = std::max(_maxHit, 1);
        if (_hits == most || _hitInFrame == Time::FrameNumber())
            return;
        _hitInFrame = Time::FrameNumber();
        HitEnemiesOnTop();
        _look->Show();
        Animate(*this, "hit");
        EnemySpawnItem::DropOf(*this);
        if (++_hits < most)
            return;
        PlaySound(_blockTyle == BlockTyle::Destroyable ? _soundDestroy : _soundHit);
        if (_blockTyle != BlockTyle::Destroyable)
            return _look->SetPicture(_imageBlockStatic);
        Spawn(_destroyEffect, PlaceOf(*this));
        Destroy();
    }

    void HitEnemiesOnTop()
    {
        for (const CastHit& hit :
             Physics::InCircle(PlaceOf(*this) + Point{0, _offsetCheckEnemyY}, _sizeDetectEnemies, {Layer("Enemies")}))
            if (!hit._object->Get<Block>())
                Hurt(*hit._object, 10000, &Owner(), {0, _pushEnemyUp});
    }

    BlockTyle _blockTyle{};
    int _maxHit = 1, _hits = 0;
    uint64_t _hitInFrame = 0;
    float _pushEnemyUp = 7, _sizeDetectEnemies = 0.25f, _offsetCheckEnemyY = 0.1f;
    Needed<Sprite> _look;
    Ref<Object> _destroyEffect;
    Picture _imageBlockStatic;
    Clip _soundDestroy, _soundHit;

    DESCRIBE(Block, Component, _blockTyle, _maxHit, _pushEnemyUp, _sizeDetectEnemies, _offsetCheckEnemyY, _look,
             _destroyEffect, _imageBlockStatic, _soundDestroy, _soundHit)
};
COMPONENT(Block);

/// A piece of a broken block: flies off, tumbles over the ground and fades.
class BlockDestroyEffect final : public Component {
    void OnStart() override { Start(Tumble()); }

    Routine Tumble()
    {
        const float across = Random::Number(_forceMin._x, _forceMax._x);
        Get<Body>()->SetVelocity({across, Random::Number(_forceMin._y, _forceMax._y)});
        Get<Body>()->SetSpin(Random::Number(_torqueMin, _torqueMax));
        Get<Collider>()->SwitchOn(false);
        After(_delayToCollision, [this] { Get<Collider>()->SwitchOn(true); });
        co_await Seconds(_timeToLive);
        co_await FadeCurves::Fade(&Owner(), 1, 0.0f);
        Destroy();
    }

    Point _forceMin, _forceMax;
    float _torqueMin = 100, _torqueMax = 1000, _timeToLive = 2, _delayToCollision = 0.1f;

    DESCRIBE(BlockDestroyEffect, Component, _forceMin, _forceMax, _torqueMin, _torqueMax, _timeToLive,
             _delayToCollision)
};
COMPONENT(BlockDestroyEffect);

/// A treasure chest. It opens at any hit, and throws the hero into the air when he lands on it.
class BrokenTreasure final : public Component, public IBox, public ICanTakeDamage, public IStandOnEvent {
    void TakeDamage(int, Point, Object*, Point3) override { DestroyAndGivePlayerProp(); }

    void BoxHit() override
    {
        DestroyAndGivePlayerProp();
        Hero().velocity._y = 0;
    }

    void StandOnEvent(Object&) override
    {
        BoxHit();
        Hero().SetForce(_pushPlayerWhenHitFromAbove);
    }

    void DestroyAndGivePlayerProp()
    {
        if (!Get<Collider>()->IsOn())
            return;
        EnemySpawnItem::DropOf(*this);
        Get<Collider>()->SwitchOn(false);
        PlaySound(_sound);
        if (_blockTyle == BlockTyle::ChangeSprite)
            return Get<Sprite>()->SetPicture(_changeSprite);
        Spawn(_destroyFX, PlaceOf(*this));
        Destroy();
    }

    BlockTyle _blockTyle{};
    Picture _changeSprite;
    Ref<Object> _destroyFX;
    Point _pushPlayerWhenHitFromAbove{0, 10};
    Clip _sound;

    DESCRIBE(BrokenTreasure, Component, _blockTyle, _changeSprite, _destroyFX, _pushPlayerWhenHitFromAbove, _sound,
             DestroyAndGivePlayerProp)
};
COMPONENT(BrokenTreasure);

/// A crate with hit points.
class SmartDamageObject final : public Component, public ICanTakeDamage {
    void TakeDamage(int damage, Point, Object*, Point3) override
    {
        if (!IsOn() || !_canBeHit || _health <= 0)
            return;
        _health -= float(damage);
        PlaySound(_health > 0 ? _hurtSound : _deadSound);
        Spawn(_health > 0 ? _hurtEffect : _destroyEffect, PlaceOf(*this));
        if (_health <= 0)
            Destroy();
    }
    bool _canBeHit = true;
    float _health = 50;
    Ref<Object> _hurtEffect, _destroyEffect;
    Clip _hurtSound, _deadSound;

    DESCRIBE(SmartDamageObject, Component, _canBeHit, _health, _hurtEffect, _destroyEffect, _hurtSound, _deadSound)
};
COMPONENT(SmartDamageObject);

/// A gate that rises when the hero comes. A locked one takes his key.
class TheGate final : public Component, public IObstacle {
    int Overcome() const override { return _isLocked ? 0 : 2; } // more than the key, which counts 1 and is used up
    bool IsHeroHere() const
    {
        return !Physics::InCircle(PlaceOf(*this), _checkingRadius, {GameManager::Instance->playerLayer}).empty();
    }

    void OnStart() override
    {
        _statusDoorSr->SetPicture(_isLocked ? _lockedSprite : _openImage);
        Start(Guard());
    }

    bool OpenGate()
    {
        if (!_isLocked)
            return true;
        _isLocked = !GameManager::Instance->isHasKey();
        PlaySound(_isLocked ? _soundLocked : _soundUnlock);
        FloatingTextManager::ShowText(_isLocked ? _lockMessage : _unlockMessage, PlaceOf(*this));
        if (!_isLocked) {
            GameManager::Instance->SetHasKey(false);
            _statusDoorSr->SetPicture(_openImage);
        }
        return !_isLocked;
    }

    Routine Guard()
    {
        for (;;) {
            _buttonTrigger->Hide();
            co_await Until([this] { return IsHeroHere(); });
            if (OpenGate())
                break;
            _buttonTrigger->Show();
            co_await Until([this] { return !IsHeroHere() || GameManager::Instance->isHasKey(); });
        }
        co_await Seconds(1);
        PlaySound(_soundOpen);
        for (const Point3 open = _gate->Position() + Point3{0, _moveY, 0}; _gate->Position() != open;
             co_await NextFrame())
            _gate->SetPosition(Towards(_gate->Position(), open, _speed * Time::Frame()));
    }

    Needed<Object> _gate, _buttonTrigger;
    float _speed = 2, _moveY = 3, _checkingRadius = 0.2f;
    bool _isLocked = false;
    Needed<Sprite> _statusDoorSr;
    Picture _lockedSprite, _openImage;
    Clip _soundOpen, _soundLocked, _soundUnlock;
    FloatingTextParameter _lockMessage, _unlockMessage;

    DESCRIBE(TheGate, Component, _gate, _buttonTrigger, _speed, _moveY, _checkingRadius, _isLocked, _statusDoorSr,
             _lockedSprite, _openImage, _soundOpen, _soundLocked, _soundUnlock, _lockMessage, _unlockMessage)
};
COMPONENT(TheGate);

}
