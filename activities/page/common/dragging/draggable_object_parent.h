#pragma once
#include "activities/page/common/dragging/answer_info.h"
#include "content/hints/hint.h"
#include "engine/motion/tween.h"

using posEvent = Event<Point3>; // passes a position in the world

/// Base of everything that is dragged to a target. It glides after the finger and is pulled into the target when the
/// finger comes close. Then it lands there or flies home; derived classes decide which.
class DraggableObjectParent : public Component, public KnowsItsStep {
public:
    virtual void StartDrag();    // does nothing after a landing
    void StartDrag_AllAboutMe(); // only if the scene's DragLock is open; also moves it in front of its siblings
    void OnCorrectAnswer(Point3 targetPos);
    void ReturnToPos();
    void ResetDragParameters(); // lets it be dragged again, also after a landing
    bool HasLanded() const { return _hasLanded; }
    bool Fits() const; // it hasn't landed, and its target would accept it
    Hint Step() const override;

    virtual bool Intersects(const Object& a, const Object& b) const;
    static bool Intersects(const Object& a, const Object& b, float cRange); // distance < height of a / (2 * cRange)
    static bool DroppedInScene(const Object& a);                            // above the lowest 30 % of the screen

    int index = 0; // the id of the target that it belongs on
    Ref<AnswerInfo> Target;
    posEvent onSuccess;
    bool isDragging = false; // stays true after a landing
    bool isLocked = false;   // it is flying, or has landed

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override;
    virtual void OnTweenEndOnWrongAns();
    virtual void OnTweenEndOnCorrectAns() {}
    virtual void FollowFinger();
    virtual Point PlaceFor(Point finger) const { return finger; }
    static bool IsLetGo();               // a finger was lifted; false for an accidental touch of the palm
    bool IsTaken(bool isOnTarget) const; // whether the target accepts the thing; a drop beside the target isn't judged
    /// Call this first on release. Moves the thing, which lags behind a quick finger, to where the finger is.
    void CatchUp();

    template <class P>
    P& Page() const
    {
        return *Ref<P>(Owner().GetAbove<P>());
    }
    void PullIntoTarget();
    void GlideTo(Point place);

    Ref<Object> rectTransform; // what moves: its own object, unless a derived class sets another
    Point startPos;            // anchored position to which it flies home
    Point3 newPos;             // in the world
    bool isCheckUsingContain = false;

private:
    bool Reaches(const Object& a, const Object& b, float fingerSize) const;

    bool AllowScalingOnDrag = false; // scales the thing to OnDragscale when it lands
    Point3 OnDragscale{2, 2, 2};
    bool isGoUpInHerachy = false;

    Point3 vel, _taken; // _taken: where the drag began, in the world
    Tween _flight;
    bool _hasLanded = false;

    DESCRIBE(DraggableObjectParent, Component, index, Target, onSuccess, isCheckUsingContain, AllowScalingOnDrag,
             OnDragscale, isGoUpInHerachy, StartDrag, StartDrag_AllAboutMe, ReturnToPos, ResetDragParameters)
};
