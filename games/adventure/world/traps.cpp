#include "engine/scene/needed.h"
#include "games/adventure/base/fades.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/game_manager.h"
#include "games/adventure/world/movers.h"
#include <cmath>

namespace adventure {

class KillPlayerOnTouch final : public Component, public HearsTrigger, public IHurting {
    void HearTriggerEnter(const Contact& contact) override
    {
        if (!contact._object)
            return;
        if (_killAnything)
            return contact._object->Hide();
        if (IsHero(contact._object)) {
            if (Hero().isPlaying && !(Hero().GodMode && Hero().godObstacles == GodObstacles::Through))
                GameManager::Instance->GameOver();
        } else if (_killEnemies && contact._object->Get<ICanTakeDamage>())
            contact._object->Hide();
    }
    bool _killEnemies = false;
    bool _killAnything = false; // never set this where the hero can go: he would vanish, and the game would go on

    DESCRIBE(KillPlayerOnTouch, Component, _killEnemies, _killAnything)
};
COMPONENT(KillPlayerOnTouch);

/// Takes a heart from the hero when he touches it, and makes him hop away.
class Prickly final : public Component, public ICollectable, public IHurting {
    void Collect() override
    {
        if (Hero().isBlinking || Hero().GodMode)
            return;
        Hero().SetForce({Hero().velocity._x, _hop});
        Hero().TakeDamage(1, {}, nullptr, PlaceOf(*this));
    }
    float _hop = 11;

    DESCRIBE(Prickly, Component, _hop)
};
COMPONENT(Prickly);

/// A row of spears that shoot out one after the other, once. The first peeps out as a warning.
class SpearTrap final : public Component {
    void OnStart() override { Start(Lurk()); }

    Routine Lurk()
    {
        std::vector<Ref<Object>> spears;
        for (int i = 0; i < _numberOfSpear; ++i) {
            const Point place{float(i) * (_arrangeToRight ? _widthOfSpear : -_widthOfSpear), i == 0 ? 0.5f : 0};
            spears.push_back(&CopyTo(*_spearObj, &Owner(), place + _offset));
        }
        while (
            Physics::InBox(PlaceOf(*this) + _checkOffset, _checkSize, 0, {GameManager::Instance->playerLayer}).empty())
            co_await Seconds(0.1f);
        for (size_t i = 0; i < spears.size(); ++i) {
            PlaySound(_sound);
            spears[i]->Add<SimplePathedMoving>().Init(0, _localWaypoints, _speed, false);
            co_await Seconds(i == 0 ? _delayWarning : _delayPerSpear);
        }
    }

    Needed<Object> _spearObj;
    int _numberOfSpear = 5;
    float _widthOfSpear = 0.3f, _speed = 10, _delayWarning = 0.5f, _delayPerSpear = 0.1f;
    bool _arrangeToRight = false;
    Point _offset, _checkSize{0.5f, 2}, _checkOffset;
    std::vector<Point> _localWaypoints;
    Clip _sound;

    DESCRIBE(SpearTrap, Component, _spearObj, _numberOfSpear, _widthOfSpear, _speed, _delayWarning, _delayPerSpear,
             _arrangeToRight, _offset, _checkSize, _checkOffset, _localWaypoints, _sound)
};
COMPONENT(SpearTrap);

/// When this object is shown, it travels straight to its end point and back, and then hides. In spite of the name, it
/// doesn't follow the player.
class SimpleChasePlayer final : public Component {
    void OnCreate() override { _originalPos = PlaceOf(*this); }
    void OnEnable() override
    {
        if (!GameManager::IsPlaying())
            return;
        Start(FadeCurves::Fade(_image, 0.2f, Colour{}));
        PlaySound(_soundShowUp);
    }
    void OnLateFrame() override
    {
        ShowIfThere(_engine, GameManager::IsPlaying() && !_isMovingBack);
        if (!GameManager::IsPlaying())
            return;
        MoveBy(*this, DirectionOf(Owner().Angles()._z) * _speed * Time::Frame());
        if (_isMovingBack && IsAt(_originalPos._x))
            Hide();
        else if (!_isMovingBack && _endPoint && IsAt(_endPoint->WorldPosition()._x)) {
            _speed = -_speed;
            _isMovingBack = true;
        }
    }
    bool IsAt(float x) const { return std::abs(PlaceOf(*this)._x - x) < 0.5f; }

    float _speed = 10;
    Clip _soundShowUp;
    Ref<Object> _image, _engine, _endPoint; // _endPoint can't be a child object: it would move along
    Point _originalPos;
    bool _isMovingBack = false;

    DESCRIBE(SimpleChasePlayer, Component, _speed, _soundShowUp, _image, _engine, _endPoint)
};
COMPONENT(SimpleChasePlayer);

/// A trigger area whose data say what happens when the hero first enters.
class HeroArrives final : public TriggerEvent {
    void OnContactPlayer() override
    {
        Get<Collider>()->SwitchOn(false);
        _arrived.Raise();
    }
    Event<> _arrived;

    DESCRIBE(HeroArrives, TriggerEvent, _arrived)
};
COMPONENT(HeroArrives);

}
