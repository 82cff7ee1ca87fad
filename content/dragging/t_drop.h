#pragma once
#include "engine/core.h"

class TDrag;
class TDrop;

/// `status` tells whether the object belongs here. The listener has to place it.
using DragDropDelegate = Function<void(bool status, TDrag& draggedObject, TDrop& droppedObject)>;

/// Where a TDrag can be dropped.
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
