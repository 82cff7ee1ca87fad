#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"

namespace engine {
class Text;
}

namespace ebook_editor {

class BookBehaviour;
class PaperBehaviour;

/// A small picture of one page, in the strip of all pages. A click on it shows the page. To change the order of the
/// pages, the author drags a thumbnail: it swaps places with each thumbnail that it passes.
class PageThumbnail final : public Component, public HearsClick, public HearsDrag {
public:
    void Populate(BookBehaviour& book, PaperBehaviour& page);
    void SetNumber(size_t number);
    void ShowChosen(bool isChosen);

    void HearClick(const PointerEvent& event) override;
    void HearDragBegin(const PointerEvent& event) override;
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;

private:
    Needed<Text> _label;
    Needed<Object> _picture, _frame;
    Colour _chosenColour;
    float _lifted = 1; // the scale of the thumbnail while it is dragged
    Ref<BookBehaviour> _book;

    DESCRIBE(PageThumbnail, Component, _label, _picture, _frame, _chosenColour, _lifted)
};

}
