#include "games/road_crossing/rcg_lane.h"
#include "engine/motion/animation.h"
#include "games/kit/chance.h"

namespace road_crossing {

COMPONENT(RCGLane);
COMPONENT(RCGBlock);

void RCGLane::OnCreate()
{
    const bool isReversed = _forceReverse || (_randomDirection && Random::Chance(0.5f));
    _nearEnd = isReversed ? _laneEnd : _laneStart;
    _farEnd = isReversed ? _laneStart : _laneEnd;
    _speed = GameKit::Within(_moveSpeed);
    _moveDelayCount = _moveDelay;

    const int count = int(GameKit::Within(_movingObjectsNumber));
    for (int i = 0; i < count; ++i) {
        const float slot = Distance(_laneStart, _laneEnd) / float(count);
        const float along = float(i) * slot + Random::Number(_minimumObjectGap, slot - _minimumObjectGap);
        const Point3 place = _moveDelay > 0 ? _nearEnd : Towards(_laneStart, _laneEnd, along);
        Object& mover = CopyTo(*GameKit::OneOf(_movingObjects), &Owner(), place, TurnTo(_farEnd - _nearEnd));
        if (auto animation = mover.Get<Animation>())
            animation->SetSpeed(_speed);
        _movingObjectsList.push_back(&mover);
    }
}

void RCGLane::OnFrame()
{
    for (const Ref<Object>& mover : _movingObjectsList)
        if (mover)
            _moveDelayCount > 0 ? Wait(*mover) : Drive(*mover);
}

void RCGLane::Wait(Object& mover)
{
    mover.Hide();
    if (_warningEffect && _moveDelayCount < _warningTime)
        _warningEffect->Show();
    _moveDelayCount -= Time::Frame();
}

void RCGLane::Drive(Object& mover)
{
    mover.Show();
    if (_warningEffect)
        _warningEffect->Hide();
    mover.SetPosition(Towards(mover.Position(), _farEnd, _speed * Time::Frame()));
    if (Distance(mover.Position(), _farEnd) > 1e-4f)
        return;
    mover.SetPosition(_nearEnd);
    _moveDelayCount = _moveDelay;
}

void RCGBlock::HearTriggerEnter(const Contact& contact)
{
    if (contact._tag != _touchTargetTag)
        return;
    for (const GameKit::TouchFunction& function : _touchFunctions)
        function.Call(Owner(), contact._object.Get());
    if (auto animation = Get<Animation>(); animation && _hitAnimation != Name())
        animation->PlayClip(_hitAnimation);
    if (_soundHit)
        AudioController::Current().PlayClip(_soundHit);
    if (_removeAfterTouches < 1 || --_removeAfterTouches > 0)
        return;
    if (_deathEffect) // beside this object, which is gone in a moment
        CopyTo(*_deathEffect, Owner().Parent(), Owner().Position());
    Destroy();
}

}
