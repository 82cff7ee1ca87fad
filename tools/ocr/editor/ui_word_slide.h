#pragma once
#include "engine/core.h"
#include "engine/ui/pointer.h"

namespace ocr {

/// The marker of a word on the timeline, which is its parent object. Drag it to another time, or click it while you
/// hold a key. D deletes the word. G edits the word's box, the rectangle around it on the page. X swaps the boxes of
/// two words: then click the other word's marker without a key.
class UI_WordSlide final : public Component, public HearsClick, public HearsDrag {
public:
    void Stand(int word, float part); // part: the place on the timeline, from 0 to 1

    void HearClick(const PointerEvent& event) override;
    void HearDragBegin(const PointerEvent&) override { _grip = Owner().AnchorMin()._x; }
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;

private:
    void MoveTo(float part) { Owner().SetAnchors({part, 0.5f}, {part, 0.5f}); }

    int id = 0;
    float _grip = 0; // the marker's place when the drag began

    DESCRIBE(UI_WordSlide, Component)
};

}
