#pragma once
#include "engine/physics/contact.h"
#include "engine/sound/clip.h"
#include "games/kit/touch_function.h"

namespace road_crossing {

/// A lane. Copies of its objects drive from one end to the other, again and again. If they start with a delay, a
/// warning is shown first.
class RCGLane final : public Component {
public:
    float Velocity() const { return Direction(_farEnd - _nearEnd)._z * _speed; } // units a second along the z axis
    const std::vector<Ref<Object>>& MovingObjects() const { return _movingObjectsList; }

private:
    void OnCreate() override;
    void OnFrame() override;
    void Wait(Object& mover);
    void Drive(Object& mover);

    Point3 _laneStart{0, 0, -7}, _laneEnd{0, 0, 7};
    std::vector<Ref<Object>> _movingObjects;
    // The lane gets a random number of copies from this range, rounded down. So {1, 3} gives 1 or 2 copies.
    Point _movingObjectsNumber{1, 3};
    Point _moveSpeed{0.5f, 1}; // the lowest and the highest speed; each lane gets a random speed between them
    float _minimumObjectGap = 1;
    bool _randomDirection = true, _forceReverse = false;
    float _moveDelay = 0;
    Ref<Object> _warningEffect;
    float _warningTime = 2;

    std::vector<Ref<Object>> _movingObjectsList;
    Point3 _nearEnd, _farEnd;
    float _speed = 0;
    // The time until the copies start to drive. In each frame, every copy subtracts the duration of the frame. Three
    // copies therefore start after a third of _moveDelay. This is intended.
    float _moveDelayCount = 0;

    DESCRIBE(RCGLane, Component, _laneStart, _laneEnd, _movingObjects, _movingObjectsNumber, _moveSpeed,
             _minimumObjectGap, _randomDirection, _forceReverse, _moveDelay, _warningEffect, _warningTime)
};

/// Calls functions when the character touches this object's trigger.
class RCGBlock final : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override;

private:
    Name _touchTargetTag = "Player";
    std::vector<GameKit::TouchFunction> _touchFunctions;
    int _removeAfterTouches = 0; // the object disappears after this many touches; 0: never
    Name _hitAnimation;
    Clip _soundHit;
    Ref<Object> _deathEffect;

    DESCRIBE(RCGBlock, Component, _touchTargetTag, _touchFunctions, _removeAfterTouches, _hitAnimation, _soundHit,
             _deathEffect)
};

}
