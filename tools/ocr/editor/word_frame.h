#pragma once
#include "engine/ui/pointer.h"
#include "tools/ocr/book/draft.h"

namespace ocr {

/// The box around a word on the page. Every box can be dragged. The chosen word's box can also be resized, by its edges
/// and corners.
class WordFrame final : public Component, public HearsDrag {
public:
    void Hold(const WordInfo& word, bool isChosen);

    Event<const WordInfo&> Dragged; // raised when the box is released

    void HearDragBegin(const PointerEvent& event) override;
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;

private:
    void PullTo(Point pointer);

    WordInfo _word, _asHeld; // the word now, and as it was when the drag began
    Point _start;            // where the drag began, on the page
    /// The edges that are being dragged. `_across` is -1 for the left edge and 1 for the right edge. `_up` is -1 for
    /// the lower edge and 1 for the upper edge. If both are 0, the whole box is dragged.
    int _across = 0, _up = 0;
    Ref<Object> _chosen; // shown on the chosen word's box

    DESCRIBE(WordFrame, Component, _chosen)
};

}
