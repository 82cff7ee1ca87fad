#pragma once
#include "tools/static_page/frame/rect_drag_handler.h"

/// Moves its element by the handle in the middle, and resizes it by the others.
class RectRescaler final : public Component {
public:
    void OnRectDragging(Point pivot, const PointerEvent& event);
    void OnDragEnd(Point pivot);

private:
    void OnCreate() override;

    std::vector<Ref<RectDragHandler>> dragHandlers;
    Point translationPivot{0.5f, 0.5f};

    DESCRIBE(RectRescaler, Component, dragHandlers, translationPivot)
};
