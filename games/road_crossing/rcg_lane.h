#pragma once
#include "engine/physics/contact.h"
#include "engine/sound/clip.h"
#include "games/kit/touch_function.h"

namespace road_crossing {

/// Drives copies of its objects from one end of the lane to the other, again and again. If they come with a delay, a
/// warning shows first.
class RCGLane final : public Component {
public:
    float Velocity() const { return Direction(_farEnd - _nearEnd)._z * _speed; } // along z
    const std::vector<Ref<Object>>& MovingObjects() const { return _movingObjectsList; }

private:
    void OnCreate() override;
    void OnFrame() override;
    void Wait(Object& mover);
    void Drive(Object& mover);

    Point3 _laneStart{0, 0, -7}, _laneEnd{0, 0, 7};
    std::vector<Ref<Object>> _movingObjects;
    Point _movingObjectsNumber{1, 3}; // this and _moveSpeed are ranges, from x to y
    Point _moveSpeed{0.5f, 1};
    float _minimumObjectGap = 1;
    bool _randomDirection = true, _forceReverse = false;
    float _moveDelay = 0;
    Ref<Object> _warningEffect;
    float _warningTime = 2;

    std::vector<Ref<Object>> _movingObjectsList;
    Point3 _nearEnd, _farEnd;
    float _speed = 0;
    float _moveDelayCount = 0; // seconds to wait; every copy counts it down, so it passes faster if there are several

    DESCRIBE(RCGLane, Component, _laneStart, _laneEnd, _movingObjects, _movingObjectsNumber, _moveSpeed,
             _minimumObjectGap, _randomDirection, _forceReverse, _moveDelay, _warningEffect, _warningTime)
};

/// What happens when the character touches this object's trigger.
class RCGBlock final : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override;

private:
    Name _touchTargetTag = "Player";
    std::vector<GameKit::TouchFunction> _touchFunctions;
    int _removeAfterTouches = 0; // 0: never
    Name _hitAnimation;
    Clip _soundHit;
    Ref<Object> _deathEffect;

    DESCRIBE(RCGBlock, Component, _touchTargetTag, _touchFunctions, _removeAfterTouches, _hitAnimation, _soundHit,
             _deathEffect)
};

}
