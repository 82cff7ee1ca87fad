#include "games/adventure/adventure.h"
#include "games/adventure/enemies/creature.h"
#include <cmath>

namespace adventure {

/// Flies around in a box about its start: at an even speed sideways, and easing up and down.
class SimpleFlyingEnemy final : public Creature, public IListener {
    void OnStart() override { _start = PlaceOf(*this); }
    void IOnStopMovingOn() override { HoldPose(*this, _isStop = true); }
    void IOnStopMovingOff() override { HoldPose(*this, _isStop = false); }

    void OnFrame() override
    {
        if (isDead || _isStop || IsHostPaused())
            return;
        Point at = PlaceOf(*this) - _start;
        at._x += (_isMovingRight ? _speedX : -_speedX) * Time::Frame();
        _isMovingRight = _isMovingRight ? at._x < _maxX : at._x <= -_minX;
        if (_isMovingRight != isFacingRight())
            Flip();
        const float goal = _isMovingTop ? _maxY : -_minY;
        at._y = Lerp(at._y, goal, std::min(_speedY * Time::Frame(), 1.0f));
        if (std::abs(at._y - goal) < 0.1f)
            _isMovingTop = !_isMovingTop;
        Owner().SetWorldPosition(_start + at);
    }

    void TakeDamage(int damage, Point, Object*, Point3) override
    {
        if (!TakeHit(damage, _soundHit, _soundDead))
            return;
        EnemySpawnItem::DropOf(*this);
        Leave(_dieBehavior);
    }

    float _minX = 3, _maxX = 3, _minY = 3, _maxY = 3, _speedX = 5, _speedY = 3;
    bool _isMovingRight = false, _isMovingTop = false, _isStop = false;
    Clip _soundHit, _soundDead;
    Point _start;

    DESCRIBE(SimpleFlyingEnemy, Creature, _minX, _maxX, _minY, _maxY, _speedX, _speedY, _isMovingRight, _isMovingTop,
             _soundHit, _soundDead)
};
COMPONENT(SimpleFlyingEnemy);

/// An enemy that any hit beats. Another component moves it.
class MonsterUpDown : public Creature {
    void TakeDamage(int, Point, Object*, Point3) override
    {
        PlaySound(_deadSound);
        EnemySpawnItem::DropOf(*this);
        Leave(DIEBEHAVIOR::BLOWUP);
    }
    Clip _deadSound;

    DESCRIBE(MonsterUpDown, Creature, _deadSound)
};
COMPONENT(MonsterUpDown);

class FishAI final : public MonsterUpDown {
    DESCRIBE(FishAI, MonsterUpDown)
};
COMPONENT(FishAI);

}
