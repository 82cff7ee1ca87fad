#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "engine/motion/tween.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/game_manager.h"
#include "games/adventure/world/movers.h"
#include <cmath>

namespace adventure {

// Small behaviours that run by themselves.

class AutoDestroy final : public Component {
    void OnEnable() override { Owner().DestroyAfter(_destroyAfterTime); }
    float _destroyAfterTime = 3;

    DESCRIBE(AutoDestroy, Component, _destroyAfterTime)
};
COMPONENT(AutoDestroy);

class AutoScale final : public Component {
    void OnEnable() override { Start(Pulse()); }
    Routine Pulse()
    {
        Owner().SetScale(_scaleA);
        for (;;) {
            co_await Tween::ScaleTo(Owner(), _scaleB, 1 / _speedAB).Ease(Ease::Linear);
            co_await Tween::ScaleTo(Owner(), _scaleA, 1 / _speedBA).Ease(Ease::Linear);
        }
    }
    Point3 _scaleA{1, 1, 1}, _scaleB{1.2f, 1.2f, 1.2f};
    float _speedAB = 1, _speedBA = 2;

    DESCRIBE(AutoScale, Component, _scaleA, _scaleB, _speedAB, _speedBA)
};
COMPONENT(AutoScale);

class AutoSetBoolAnim final : public Component {
    void OnStart() override
    {
        Animate(*this, _boolName, _stateOnStart);
        Every(_rate, _delayOnStart + _rate, [this] { Animate(*this, _boolName, !Get<Animator>()->Bool(_boolName)); });
    }
    Name _boolName = "open";
    bool _stateOnStart = true;
    float _delayOnStart = 1, _rate = 2;

    DESCRIBE(AutoSetBoolAnim, Component, _boolName, _stateOnStart, _delayOnStart, _rate)
};
COMPONENT(AutoSetBoolAnim);

/// Makes the object's Speaker silent unless the hero is near. With `_onlyWhileMoving`, the Speaker is also silent while
/// the object stands still.
class PlaySoundWhenPlayerInRange final : public Component {
    void OnStart() override
    {
        Every(0.1f, 0, [this] {
            const bool isHeard =
                DistanceToHero(*this) < _playDistancePlayer && (!_onlyWhileMoving || _last != PlaceOf(*this));
            Get<Speaker>()->SetVolume(isHeard ? _volume : 0);
            _last = PlaceOf(*this);
        });
    }
    float _volume = 0.6f, _playDistancePlayer = 6;
    bool _onlyWhileMoving = false;
    Point _last;

    DESCRIBE(PlaySoundWhenPlayerInRange, Component, _volume, _playDistancePlayer, _onlyWhileMoving)
};
COMPONENT(PlaySoundWhenPlayerInRange);

class SimpleAnimation final : public Component {
    void OnStart() override
    {
        Every(_ratePerSprite, Random::Number(0, 0.1f), [this] {
            _currentPos = _currentPos < _spriters.size() ? _currentPos : 0;
            Get<Sprite>()->SetPicture(_spriters.at(_currentPos++));
        });
    }
    float _ratePerSprite = 0.1f;
    std::vector<Picture> _spriters;
    size_t _currentPos = 0;

    DESCRIBE(SimpleAnimation, Component, _ratePerSprite, _spriters)
};
COMPONENT(SimpleAnimation);

class WaterScrollingEffect final : public Component {
    void OnFrame() override { Get<Sprite>()->SetOffset({float(std::fmod(Time::Now() * _speed, 1.0)), 0}); }
    float _speed = 0;

    DESCRIBE(WaterScrollingEffect, Component, _speed)
};
COMPONENT(WaterScrollingEffect);

}
