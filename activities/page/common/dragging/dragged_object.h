#pragma once
#include "activities/page/common/dragging/draggable_object_parent.h"

/// A picture that the child drags to a target. When the child lets go, a right picture stays on the target and counts
/// as an answer of its page; a wrong one flies back. After the last right picture the next page opens. Some activities
/// have pictures that behave differently. The classes of these pictures derive from this one.
class DraggedObject : public DraggableObjectParent {
public:
    virtual void EndDrag();

protected:
    void OnStart() override;
    virtual bool IsOnTarget() const;
    virtual void Refuse() { ReturnToPos(); } // called if the picture was dropped beside the target, or on the wrong one
    virtual void Land();                     // called if the picture was dropped on the right target
    virtual Routine GoToNextPage();          // runs after the page's last right answer
    void LoadNextPage();
    void WiggleAndReturn(); // the child can't touch the picture while it wiggles

    /// If true, the child needn't hit the target: any drop above the lowest part of the screen counts.
    bool isWorldSpaceDrag = false;
    int secondaryIndex = 0;    // the picture comes to rest on the target's child object with this index
    bool hasAnimation = false; // if true, the picture's Animator is switched on when it reaches the target

private:
    void ShowWhatFits() const;

    Point3 _homeScale;

    DESCRIBE(DraggedObject, DraggableObjectParent, isWorldSpaceDrag, secondaryIndex, hasAnimation, EndDrag,
             WiggleAndReturn)
};
