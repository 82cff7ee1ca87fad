#include "tools/static_page/frame/rect_drag_handler.h"
#include "engine/ui/canvas.h"

COMPONENT(RectDragHandler);

void RectDragHandler::SetInteractivity(bool isOn)
{
    CanvasGroup& group = Get<CanvasGroup>() ? *Get<CanvasGroup>() : Owner().Add<CanvasGroup>();
    group.SetTakesTouches(isOn);
}

void RectDragHandler::HearDragBegin(const PointerEvent& event)
{
    OnDragBegin.Raise(pivot, event);
    SetInteractivity(false);
}

void RectDragHandler::HearDrag(const PointerEvent& event) { OnDragging.Raise(pivot, event); }

void RectDragHandler::HearDragEnd(const PointerEvent& event)
{
    OnDragEnd.Raise(pivot, event);
    SetInteractivity(true);
}
