#pragma once
#include "engine/core.h"
#include "engine/ui/pointer.h"

namespace ocr {

/// A word on the timeline, which is its parent. It is dragged to another time, or clicked with a key held.
class UI_WordSlide final : public Component, public HearsClick, public HearsDrag {
public:
    void Stand(int word, float part);

    void HearClick(const PointerEvent& event) override;
    void HearDragBegin(const PointerEvent&) override { _grip = Owner().AnchorMin()._x; }
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;

private:
    void MoveTo(float part) { Owner().SetAnchors({part, 0.5f}, {part, 0.5f}); }

    int id = 0;
    float _grip = 0; // where it stood when the drag began

    DESCRIBE(UI_WordSlide, Component)
};

}
