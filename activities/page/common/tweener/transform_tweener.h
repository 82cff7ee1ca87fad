#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"

/// Moves its object to other objects of the scene: to one and back, round a list for ever, or once along a path. It
/// arrives where they are then. Tween::StopAll(object) ends whatever is under way.
class TransformTweener final : public Component {
public:
    /// One leg of the path.
    struct MultiTargets {
        Ref<Object> targetTransform;
        bool isFlip = false; // turns round before it sets off
        float tweeningTime = 1;
        DESCRIBE_RECORD(MultiTargets, targetTransform, isFlip, tweeningTime)
    };

    void TweenToTargetTransform();
    void TweenToTargetTransformAfter(float delay);
    void TweenToInitialTransform() { TweenToInitialTransformAfter(0); }
    void TweenToInitialTransformAfter(float delay);

    void TweenToAllTargets();     // round and round; after the last one it jumps to the initial place
    void StartTweenToAllTarget(); // the same from currentTargetIndex
    void TweenToAllTarget_Once(); // along the path
    void StartTweenToAllTarget_Once();

    void Reset(); // onto the initial place at once; what is under way goes on
    void SetTarget(Ref<Object> dest) { targetTransform = dest; }
    void SetCurrentAsInit() { initialtransform = &Owner(); }

    /// Answers what RemoveActionOnTargetReached takes. The action ends with its owner.
    uint32_t AddActionOnTargetReached(const Component* owner, Action action);
    void RemoveActionOnTargetReached(uint32_t action) { onTagetTransformReached.Remove(action); }

    Ref<Object> initialtransform, targetTransform;
    std::vector<Ref<Object>> targetsTransforms;
    std::vector<MultiTargets> multiTargets;
    float tweeningTime = 1;
    Ease toTargetEaseCurve = Ease::Linear, toInitialEaseCurve = Ease::Linear;
    bool tweenRotation = false;
    bool tweenScale = false; // towards the target only
    bool changeRotationOnStart = false;
    bool hasMultiTarget = false; // tells callers which of the two to start
    Event<> onInitialTransformReached;
    Event<> onTagetTransformReached; // also at the end of the path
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
