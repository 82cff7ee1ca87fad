#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"

/// Moves its object to the places of other objects: to one object and back, to a list of objects again and again, or
/// once along a path. If the goal moves meanwhile, this object still reaches it. Tween::StopAll(object) ends any of
/// these moves.
class TransformTweener final : public Component {
public:
    /// One part of the path in multiTargets: a move to one object.
    struct MultiTargets {
        Ref<Object> targetTransform;
        bool isFlip = false; // if true, the object turns round before this part begins
        float tweeningTime = 1;
        DESCRIBE_RECORD(MultiTargets, targetTransform, isFlip, tweeningTime)
    };

    void TweenToTargetTransform();
    void TweenToTargetTransformAfter(float delay);
    void TweenToInitialTransform() { TweenToInitialTransformAfter(0); }
    void TweenToInitialTransformAfter(float delay);

    /// Moves to all targetsTransforms one after another. After the last one the object jumps to its initial place, and
    /// it all begins again.
    void TweenToAllTargets();
    void StartTweenToAllTarget();      // like TweenToAllTargets, but begins at currentTargetIndex
    void TweenToAllTarget_Once();      // moves once along the path in multiTargets
    void StartTweenToAllTarget_Once(); // like TweenToAllTarget_Once, but begins at currentTargetIndex

    /// Puts the object back to its initial place at once. Call Tween::StopAll(object) first, or a move that is still
    /// running takes the object away again.
    void Reset();
    void SetTarget(Ref<Object> dest) { targetTransform = dest; }
    void SetCurrentAsInit() { initialtransform = &Owner(); }

    /// Calls `action` whenever the target is reached, as long as `owner` exists. Returns an id for
    /// RemoveActionOnTargetReached.
    uint32_t AddActionOnTargetReached(const Component* owner, Action action);
    void RemoveActionOnTargetReached(uint32_t action) { onTagetTransformReached.Remove(action); }

    Ref<Object> initialtransform, targetTransform;
    std::vector<Ref<Object>> targetsTransforms;
    std::vector<MultiTargets> multiTargets;
    float tweeningTime = 1;
    Ease toTargetEaseCurve = Ease::Linear, toInitialEaseCurve = Ease::Linear;
    bool tweenRotation = false;
    bool tweenScale = false; // only used on the way to the target
    bool changeRotationOnStart = false;
    /// Tells the code that uses this component which move to start: TweenToAllTargets() if true, otherwise
    /// TweenToTargetTransform(). The component itself ignores the value.
    bool hasMultiTarget = false;
    Event<> onInitialTransformReached;
    Event<> onTagetTransformReached; // raised when the object reaches targetTransform, or the end of the path
    int currentTargetIndex = 0;

private:
    Tween MoveAndTurnTo(Object& goal, Ease ease, float delay);

    DESCRIBE(TransformTweener, Component, initialtransform, targetTransform, targetsTransforms, multiTargets,
             tweeningTime, toTargetEaseCurve, toInitialEaseCurve, tweenRotation, tweenScale, changeRotationOnStart,
             hasMultiTarget, onInitialTransformReached, onTagetTransformReached, currentTargetIndex,
             TweenToTargetTransform, TweenToTargetTransformAfter, TweenToInitialTransform, TweenToInitialTransformAfter,
             TweenToAllTargets, StartTweenToAllTarget, TweenToAllTarget_Once, StartTweenToAllTarget_Once, Reset,
             SetTarget, SetCurrentAsInit)
};
