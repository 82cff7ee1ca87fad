#include "activities/page/common/tweener/transform_tweener.h"

COMPONENT(TransformTweener);

// ---- there and back ----

Tween TransformTweener::MoveAndTurnTo(Object& goal, Ease ease, float delay)
{
    if (tweenRotation) {
        const auto turn = [this, from = Owner().Rotation(), to = goal.Rotation()](float part) {
            Owner().SetRotation(Lerp(from, to, part));
        };
        Tween::Value(*this, 0, 1, tweeningTime, turn).Ease(ease).Delay(delay);
    }
    return Tween::Follow(Owner(), goal, tweeningTime).Ease(ease).Delay(delay);
}

void TransformTweener::TweenToTargetTransform()
{
    if (changeRotationOnStart)
        Owner().SetRotation(targetTransform->Rotation());
    TweenToTargetTransformAfter(0);
}

void TransformTweener::TweenToTargetTransformAfter(float delay)
{
    if (tweenScale)
        Tween::ScaleTo(Owner(), targetTransform->Scale(), tweeningTime).Delay(delay);
    MoveAndTurnTo(*targetTransform, toTargetEaseCurve, delay).Then([this] { onTagetTransformReached.Raise(); });
}

void TransformTweener::TweenToInitialTransformAfter(float delay)
{
    MoveAndTurnTo(*initialtransform, toInitialEaseCurve, delay).Then([this] { onInitialTransformReached.Raise(); });
}

void TransformTweener::Reset()
{
    Owner().SetWorldPosition(initialtransform->WorldPosition());
    Owner().SetWorldRotation(initialtransform->WorldRotation());
}

uint32_t TransformTweener::AddActionOnTargetReached(const Component* owner, Action action)
{
    return onTagetTransformReached.Add(owner, std::move(action));
}

// ---- round and round ----

void TransformTweener::TweenToAllTargets()
{
    currentTargetIndex = 0;
    StartTweenToAllTarget();
}

void TransformTweener::StartTweenToAllTarget()
{
    if (targetsTransforms.empty())
        return;
    if (size_t(currentTargetIndex) >= targetsTransforms.size()) {
        Reset();
        currentTargetIndex = 0;
    }
    Tween::Follow(Owner(), *targetsTransforms.at(size_t(currentTargetIndex)), tweeningTime)
        .Ease(toTargetEaseCurve)
        .Then([this] {
            ++currentTargetIndex;
            StartTweenToAllTarget();
        });
}

// ---- once along the path ----

void TransformTweener::TweenToAllTarget_Once()
{
    currentTargetIndex = 0;
    StartTweenToAllTarget_Once();
}

void TransformTweener::StartTweenToAllTarget_Once()
{
    if (size_t(currentTargetIndex) >= multiTargets.size())
        return onTagetTransformReached.Raise();
    const MultiTargets& leg = multiTargets.at(size_t(currentTargetIndex));
    if (leg.isFlip)
        Owner().SetRotation(TurnAround({0, -1, 0}, 180) * Owner().Rotation());
    Tween::Follow(Owner(), *leg.targetTransform, leg.tweeningTime).Ease(toTargetEaseCurve).Then([this] {
        ++currentTargetIndex;
        StartTweenToAllTarget_Once();
    });
}
