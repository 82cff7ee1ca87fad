#pragma once
#include "engine/core.h"

class TDrag;
class TDrop;

/// Does it belong here? Placing it is the listener's work.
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
