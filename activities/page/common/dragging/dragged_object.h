#pragma once
#include "activities/page/common/dragging/draggable_object_parent.h"

/// A picture that is judged when it is let go: it lands and is counted on its page, or flies home. The one that
/// completes the page turns it. Activities derive from it and change the steps that they take differently.
class DraggedObject : public DraggableObjectParent {
public:
    virtual void EndDrag();

protected:
    void OnStart() override;
    virtual bool IsOnTarget() const;
    virtual void Refuse() { ReturnToPos(); } // beside the target, or on one that has said no
    virtual void Land();
    virtual Routine GoToNextPage();
    void LoadNextPage();
    void WiggleAndReturn(); // it can't be touched until it sets off

    bool isWorldSpaceDrag = false; // anywhere high enough counts as on the target
    int secondaryIndex = 0;        // the child of the target that it lands on
    bool hasAnimation = false;     // its animator is switched on when it lands

private:
    void ShowWhatFits() const;

    Point3 _homeScale;

    DESCRIBE(DraggedObject, DraggableObjectParent, isWorldSpaceDrag, secondaryIndex, hasAnimation, EndDrag,
             WiggleAndReturn)
};
