#pragma once
#include "engine/core.h"
#include "engine/ui/pointer.h"

namespace ocr {

/// A marker on the timeline of the narration, at the time when a word is read. To change the time, drag the marker. To
/// change the word, click the marker while you hold a key:
/// - D deletes the word.
/// - G opens the panel for the word's box, the rectangle around the word on the page.
/// - X chooses the word for a swap. Then click the marker of another word without a key, and the two words swap their
///   boxes.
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
