#pragma once
#include "activities/page/common/dragging/draggable_object_parent.h"

/// A picture that is judged when the child lets go of it: it lands and counts on its page, or flies home. The last
/// picture to land turns the page. Activities derive from it and override the steps that differ.
class DraggedObject : public DraggableObjectParent {
public:
    virtual void EndDrag();

protected:
    void OnStart() override;
    virtual bool IsOnTarget() const;
    virtual void Refuse() { ReturnToPos(); } // dropped beside the target, or on the wrong one
    virtual void Land();
    virtual Routine GoToNextPage();
    void LoadNextPage();
    void WiggleAndReturn(); // while it wiggles, it can't be touched

    bool isWorldSpaceDrag = false; // a drop anywhere above the lowest part of the screen counts
    int secondaryIndex = 0;        // which child of the target it lands on
    bool hasAnimation = false;     // its animator is switched on when it lands

private:
    void ShowWhatFits() const;

    Point3 _homeScale;

    DESCRIBE(DraggedObject, DraggableObjectParent, isWorldSpaceDrag, secondaryIndex, hasAnimation, EndDrag,
             WiggleAndReturn)
};
