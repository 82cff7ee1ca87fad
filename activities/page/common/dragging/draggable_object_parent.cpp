#include "activities/page/common/dragging/draggable_object_parent.h"
#include "activities/page/common/dragging/drag_lock.h"
#include "engine/motion/follow.h"
#include "engine/scene/screen.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/taps_in_vain.h"
#include <algorithm>
#include <cmath>

namespace {
constexpr float FlightSeconds = 0.2f;
constexpr float PullASecond = 10;

float Apart(const Object& a, const Object& b) { return Distance(a.WorldPosition(), b.WorldPosition()); }
}

void DraggableObjectParent::OnStart()
{
    rectTransform = &Owner();
    startPos = Owner().Anchored();
    newPos = Owner().WorldPosition();
}

void DraggableObjectParent::OnDisable()
{
    if (rectTransform)
        rectTransform->SetAnchored(startPos);
}

// ---- hints ----

bool DraggableObjectParent::Fits() const { return !HasLanded() && Target && Target->id == index; }

Hint DraggableObjectParent::Step() const
{
    const PointerEvents* touch = Owner().GetBelow<PointerEvents>();
    const bool isReady = Fits() && IsOn() && touch && touch->IsOn() && Hand::CanReach(Owner());
    return isReady ? Hint::FromComponents({&Owner(), &Target->Owner()}) : Hint();
}

// ---- following the finger ----

void DraggableObjectParent::StartDrag()
{
    if (_hasLanded)
        return;
    newPos = _taken = rectTransform->WorldPosition();
    vel = {};
    isDragging = true;
}

void DraggableObjectParent::StartDrag_AllAboutMe()
{
    const Ref<DragLock> lock = DragLock::Instance;
    if (_hasLanded || (lock && lock->isDragging))
        return;
    DraggableObjectParent::StartDrag();
    if (lock) {
        lock->isDragging = true;
        Owner().MoveLast();
    }
}

void DraggableObjectParent::OnFrame()
{
    if (isDragging && !isLocked)
        FollowFinger();
}

void DraggableObjectParent::FollowFinger()
{
    const Object& target = Target->Owner();
    const Point finger = Input::Pointer()._position;
    const float reach = std::abs(target.LocalRect()._x) / 3;
    if (Intersects(*rectTransform, target) && Distance(finger, target.WorldPosition().Flat()) < reach)
        PullIntoTarget();
    else
        GlideTo(finger);
    if (Input::Touches().size() > 1)
        ReturnToPos();
}

bool DraggableObjectParent::IsLetGo()
{
    return std::ranges::any_of(Input::Touches(), [](const Touch& t) { return t._phase == TouchPhase::Ended; });
}

void DraggableObjectParent::CatchUp()
{
    if (isDragging && !isLocked)
        rectTransform->SetWorldPosition(PlaceFor(Input::Pointer()._position));
}

void DraggableObjectParent::PullIntoTarget()
{
    newPos = Lerp(newPos, Target->Owner().WorldPosition(), std::min(1.0f, PullASecond * Time::Frame()));
    rectTransform->SetWorldPosition(newPos);
}

void DraggableObjectParent::GlideTo(Point place)
{
    newPos = Glide(newPos, place, vel, Target->DraggingSmoothTime(), Time::Frame());
    rectTransform->SetWorldPosition(newPos);
}

// ---- is it on the target? ----

bool DraggableObjectParent::Reaches(const Object& a, const Object& b, float fingerSize) const
{
    if (isCheckUsingContain)
        return Contains(b.LocalRect(), b.ToLocal(a.WorldPosition()).Flat() * (1 / fingerSize));
    return Apart(a, b) < std::abs(a.LocalRect()._x) * fingerSize;
}

/// Returns true if `a` is on the target `b`. On a phone a near miss is enough, because a child's finger misses by as
/// many millimetres there as on a tablet.
/// A near miss doesn't count if `a` is nearer to another target. It doesn't count either if `a` is nearer to the place
/// where the drag began, because the child may only have touched `a`.
bool DraggableObjectParent::Intersects(const Object& a, const Object& b) const
{
    if (Reaches(a, b, 1) || !Reaches(a, b, Screen::FingerSize()))
        return Reaches(a, b, 1);
    if (Distance(a.WorldPosition(), _taken) < Apart(a, b))
        return false;
    for (const AnswerInfo& other : All<AnswerInfo>())
        if (other.Owner().IsShown() && Apart(a, other.Owner()) < Apart(a, b))
            return false;
    return true;
}

bool DraggableObjectParent::Intersects(const Object& a, const Object& b, float cRange)
{
    return Apart(a, b) < std::abs(a.LocalRect()._y / cRange);
}

bool DraggableObjectParent::DroppedInScene(const Object& a) { return a.WorldPosition()._y > Screen::Height() / 3.3f; }

// ---- let go ----

bool DraggableObjectParent::OfferToTarget(bool isOnTarget) const
{
    if (!isOnTarget)
        TapsInVain::NoteInVain();
    return isOnTarget && Target->Answer(index);
}

void DraggableObjectParent::OnCorrectAnswer(Point3 targetPos)
{
    isLocked = _hasLanded = true;
    _flight.Stop();
    _flight = Tween::MoveToWorld(*rectTransform, targetPos, FlightSeconds);
    _flight.Then(While(this, [this] { OnTweenEndOnCorrectAns(); }));
    if (isGoUpInHerachy)
        Owner().SetIndex(1);
    if (AllowScalingOnDrag)
        Tween::ScaleTo(*rectTransform, OnDragscale, 0.5f).Ease(Ease::SineOut);
    onSuccess.Raise(targetPos);
}

void DraggableObjectParent::ReturnToPos()
{
    isLocked = true;
    _flight.Stop();
    _flight = Tween::MoveAnchored(*rectTransform, startPos, FlightSeconds);
    _flight.Then(While(this, [this] {
        ResetDragParameters();
        OnTweenEndOnWrongAns();
    }));
}

void DraggableObjectParent::ResetDragParameters()
{
    isDragging = isLocked = _hasLanded = false;
    DragLock::Release();
}

void DraggableObjectParent::OnTweenEndOnWrongAns() { rectTransform->SetRotation({}); }
