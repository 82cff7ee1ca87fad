#pragma once
#include "activities/page/common/dragging/answer_info.h"
#include "content/hints/hint.h"
#include "engine/motion/tween.h"

using posEvent = Event<Point3>; // tells a place in the world

/// Base of everything that is dragged to a target. It glides after the finger, is pulled into its target when the
/// finger comes close, and then lands there or flies home; what decides that is up to the classes below.
class DraggableObjectParent : public Component, public KnowsItsStep {
public:
    virtual void StartDrag();    // what has landed stays
    void StartDrag_AllAboutMe(); // only while the scene's DragLock is open, and on top of its brothers
    void OnCorrectAnswer(Point3 targetPos);
    void ReturnToPos();
    void ResetDragParameters(); // free to be dragged again, also after a landing
    bool HasLanded() const { return _hasLanded; }
    bool Fits() const; // it waits, and its target would take it
    Hint Step() const override;

    virtual bool Intersects(const Object& a, const Object& b) const;
    static bool Intersects(const Object& a, const Object& b, float cRange); // nearer than half a's height / cRange
    static bool DroppedInScene(const Object& a);                            // above the lowest part of the screen

    int index = 0; // the answer that it is
    Ref<AnswerInfo> Target;
    posEvent onSuccess;
    bool isDragging = false; // also after a landing
    bool isLocked = false;   // it flies, or has landed

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override;
    virtual void OnTweenEndOnWrongAns();
    virtual void OnTweenEndOnCorrectAns() {}
    virtual void FollowFinger();
    virtual Point PlaceFor(Point finger) const { return finger; }
    static bool IsLetGo(); // no: it was taken from a hand that had only slipped there, and answers nothing
    bool IsTaken(bool isOnTarget) const; // beside it nobody answers
    void CatchUp(); // first when it is let go: it lags behind a quick finger, but is judged where that was

    template <class P>
    P& Page() const
    {
        return *Ref<P>(Owner().GetAbove<P>());
    }
    void PullIntoTarget();
    void GlideTo(Point place);

    Ref<Object> rectTransform; // what moves: its own object, unless a class puts another one here
    Point startPos;            // its home, anchored
    Point3 newPos;             // in the world
    bool isCheckUsingContain = false;

private:
    bool Reaches(const Object& a, const Object& b, float fingerSize) const;

    bool AllowScalingOnDrag = false; // when it lands
    Point3 OnDragscale{2, 2, 2};
    bool isGoUpInHerachy = false;

    Point3 vel, _taken; // where the drag began, in the world
    Tween _flight;
    bool _hasLanded = false;

    DESCRIBE(DraggableObjectParent, Component, index, Target, onSuccess, isCheckUsingContain, AllowScalingOnDrag,
             OnDragscale, isGoUpInHerachy, StartDrag, StartDrag_AllAboutMe, ReturnToPos, ResetDragParameters)
};
