#pragma once
#include "engine/core.h"
#include "engine/motion/tween.h"

/// Moves its object to other objects of the scene: to one and back, round a list for ever, or once along a path. If a
/// goal moves meanwhile, it arrives at the goal's new place. Tween::StopAll(object) ends any move.
class TransformTweener final : public Component {
public:
    /// One leg of the path.
    struct MultiTargets {
        Ref<Object> targetTransform;
        bool isFlip = false; // the object turns round before this leg begins
        float tweeningTime = 1;
        DESCRIBE_RECORD(MultiTargets, targetTransform, isFlip, tweeningTime)
    };

    void TweenToTargetTransform();
    void TweenToTargetTransformAfter(float delay);
    void TweenToInitialTransform() { TweenToInitialTransformAfter(0); }
    void TweenToInitialTransformAfter(float delay);

    void TweenToAllTargets();     // round and round; after the last one it jumps to the initial place
    void StartTweenToAllTarget(); // like TweenToAllTargets, but from currentTargetIndex
    void TweenToAllTarget_Once(); // once along multiTargets
    void StartTweenToAllTarget_Once();

    void Reset(); // jumps to the initial place; a move under way goes on
    void SetTarget(Ref<Object> dest) { targetTransform = dest; }
    void SetCurrentAsInit() { initialtransform = &Owner(); }

    /// Returns the id for RemoveActionOnTargetReached. The action is dropped when its owner is destroyed.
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
    bool hasMultiTarget = false; // tells callers whether to start the path or the move to one target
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
