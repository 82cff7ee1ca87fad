#pragma once
#include "tools/static_page/frame/rect_drag_handler.h"

/// Lets the author move an element by dragging it, and resize it by its handles.
class RectRescaler final : public Component {
public:
    void OnDragBegin(Point pivot, const PointerEvent& event);
    void OnRectDragging(Point pivot, const PointerEvent& event);
    void OnDragEnd(Point pivot);

private:
    void OnCreate() override;

    std::vector<Ref<RectDragHandler>> dragHandlers;
    Point translationPivot{0.5f, 0.5f};
    Point _grip; // the distance from the pointer to the dragged point: the element's middle or a corner

    DESCRIBE(RectRescaler, Component, dragHandlers, translationPivot)
};
