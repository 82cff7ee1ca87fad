#pragma once
#include "engine/core.h"

class TDrag;
class TDrop;

/// Called when the child drops `draggedObject` on `droppedObject`. In spite of its name, `droppedObject` is the place,
/// not the thing that was dropped. `status` is true if the two belong together. The function decides what happens next.
/// For example, it can call draggedObject.GlideBack().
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
