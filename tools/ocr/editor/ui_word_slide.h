#pragma once
#include "engine/core.h"
#include "engine/ui/pointer.h"

namespace ocr {

/// A word's marker on the timeline, which is its parent. It can be dragged to another time. A click with D held deletes
/// the word, and with G edits its box. With X it begins a swap of two words' boxes, which a click on another marker
/// completes.
class UI_WordSlide final : public Component, public HearsClick, public HearsDrag {
public:
    void Stand(int word, float part); // part: 0 to 1 along the timeline

    void HearClick(const PointerEvent& event) override;
    void HearDragBegin(const PointerEvent&) override { _grip = Owner().AnchorMin()._x; }
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;

private:
    void MoveTo(float part) { Owner().SetAnchors({part, 0.5f}, {part, 0.5f}); }

    int id = 0;
    float _grip = 0; // where it was when the drag began

    DESCRIBE(UI_WordSlide, Component)
};

}
