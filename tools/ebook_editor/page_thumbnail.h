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

/// A page's thumbnail in the strip. A click shows the page. A dragged thumbnail swaps places with each one that it
/// passes.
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
    float _lifted = 1; // its scale while it is dragged
    Ref<BookBehaviour> _book;

    DESCRIBE(PageThumbnail, Component, _label, _picture, _frame, _chosenColour, _lifted)
};

}
