#pragma once
#include "activities/page/common/dragging/answer_info.h"
#include "content/hints/hint.h"
#include "engine/motion/tween.h"

using posEvent = Event<Point3>; // passes a position in the world

/// Base of everything that a child drags to a target. The thing follows the finger, and is pulled into the target when
/// the finger comes close. When the child lets go, the thing either stays on the target or flies back to its place;
/// derived classes decide which.
class DraggableObjectParent : public Component, public KnowsItsStep {
public:
    virtual void StartDrag(); // does nothing if the thing has reached its target already
    /// Like StartDrag(), but does nothing while another thing is being dragged (see drag_lock.h). Also moves the thing
    /// in front of its siblings.
    void StartDrag_AllAboutMe();
    void OnCorrectAnswer(Point3 targetPos); // lets the thing fly to this position in the world, where it stays
    void ReturnToPos();                     // lets the thing fly back to its place
    void ResetDragParameters();             // lets the child drag the thing again, even if it has reached its target
    bool HasLanded() const { return _hasLanded; } // true once the thing has reached its target
    bool Fits() const; // true if the thing isn't on its target yet, and the target would accept it
    Hint Step() const override;

    virtual bool Intersects(const Object& a, const Object& b) const;
    /// Returns true if the middle of `a` is near the middle of `b`. The distance must be less than
    /// (height of `a`) / (2 * `cRange`). In spite of the name, a larger `cRange` allows only a shorter distance.
    static bool Intersects(const Object& a, const Object& b, float cRange);
    static bool DroppedInScene(const Object& a); // "scene" means the screen without its lowest 30 %

    int index = 0; // the id of the target that accepts this thing
    Ref<AnswerInfo> Target;
    posEvent onSuccess;
    /// True from the start of a drag until the thing is back in its place. If the thing stays on its target, this value
    /// stays true.
    bool isDragging = false;
    bool isLocked = false; // true while the thing flies by itself, and once it has reached its target

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnDisable() override;
    virtual void OnTweenEndOnWrongAns();
    virtual void OnTweenEndOnCorrectAns() {}
    virtual void FollowFinger();
    virtual Point PlaceFor(Point finger) const { return finger; }
    /// Returns true if the child has just lifted a finger. Returns false if the device has cancelled the touch, for
    /// example because it was only the palm.
    static bool IsLetGo();
    /// Call this once for each drop. `isOnTarget` says whether the child has dropped the thing on its target. If so,
    /// the target plays a sound for a right or wrong answer. Returns true only if the answer is right.
    bool OfferToTarget(bool isOnTarget) const;
    /// Call this first when the child lets go. Moves the thing, which lags behind a quick finger, to where the finger
    /// is.
    void CatchUp();

    template <class P>
    P& Page() const
    {
        return *Ref<P>(Owner().GetAbove<P>());
    }
    void PullIntoTarget();
    void GlideTo(Point place);

    /// The object that moves: this component's own object, unless a derived class chooses another one.
    Ref<Object> rectTransform;
    Point startPos; // the thing flies back to this place; see Object::Anchored()
    Point3 newPos;  // where the thing is while it follows the finger; a position in the world
    bool isCheckUsingContain = false;

private:
    bool Reaches(const Object& a, const Object& b, float fingerSize) const;

    /// If true, the thing gets the scale OnDragscale when it reaches its target. In spite of the names, its scale
    /// doesn't change during the drag.
    bool AllowScalingOnDrag = false;
    Point3 OnDragscale{2, 2, 2};
    bool isGoUpInHerachy = false;

    Point3 vel, _taken; // _taken is where the drag began, in the world
    Tween _flight;
    bool _hasLanded = false;

    DESCRIBE(DraggableObjectParent, Component, index, Target, onSuccess, isCheckUsingContain, AllowScalingOnDrag,
             OnDragscale, isGoUpInHerachy, StartDrag, StartDrag_AllAboutMe, ReturnToPos, ResetDragParameters)
};
