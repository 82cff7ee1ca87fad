#pragma once
#include "engine/ui/pointer.h"
#include "tools/ocr/book/draft.h"

namespace ocr {

/// A word's box on the page, to be dragged to its place. That of the chosen word is also sized by its edges and
/// corners.
class WordFrame final : public Component, public HearsDrag {
public:
    void Hold(const WordInfo& word, bool isChosen);

    Event<const WordInfo&> Dragged; // once it is let go

    void HearDragBegin(const PointerEvent& event) override;
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;

private:
    void PullTo(Point pointer);

    WordInfo _word, _asHeld;
    Point _start;             // on the page
    int _across = 0, _up = 0; // the edges that follow: -1 left or lower, 1 right or upper; neither: the whole box
    Ref<Object> _chosen;

    DESCRIBE(WordFrame, Component, _chosen)
};

}
