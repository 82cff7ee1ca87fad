#pragma once
#include "engine/core.h"

class TDrag;
class TDrop;

/// Called when the child drops an object on a TDrop, here named `droppedObject`. `status` is true if the dragged object
/// belongs there. The function decides what happens next: draggedObject.GlideBack() sends the object back, for example.
using DragDropDelegate = Function<void(bool status, TDrag& draggedObject, TDrop& droppedObject)>;

/// A place on which a child can drop a TDrag.
class TDrop final : public Component {
public:
    void Populate(int id, DragDropDelegate status);
    void OnDrop(TDrag* drag);
    bool MatchTDrop(const TDrag& drag) const;

    int _id = 0;
    DragDropDelegate _dragDropListener;

private:
    DESCRIBE(TDrop, Component, _id)
};
