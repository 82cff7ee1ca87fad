#include "content/dragging/t_drop.h"
#include "content/dragging/t_drag.h"

COMPONENT(TDrop);

void TDrop::Populate(int id, DragDropDelegate status)
{
    _id = id;
    _dragDropListener = std::move(status);
}

void TDrop::OnDrop(TDrag* drag)
{
    if (drag && _dragDropListener)
        _dragDropListener(MatchTDrop(*drag), *drag, *this);
}

bool TDrop::MatchTDrop(const TDrag& drag) const { return drag._id == _id || drag._id == TDrag::FitsEverywhere; }
