#include "tools/ebook_editor/page_thumbnail.h"
#include "engine/draw/shape.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "tools/ebook_editor/book_behaviour.h"
#include "tools/ebook_editor/paper_behaviour.h"
#include <cmath>

namespace ebook_editor {

COMPONENT(PageThumbnail);

void PageThumbnail::Populate(BookBehaviour& book, PaperBehaviour& page)
{
    _book = &book;
    page._pictureShown.Add(this, [this](const Texture& picture) {
        _picture->Get<Image>()->SetTexture(picture);
        _picture->SetShown(bool(picture));
    });
}

void PageThumbnail::SetNumber(size_t number)
{
    Owner()._name = Name(std::to_string(number));
    _label->SetNumber(int(number));
}

void PageThumbnail::ShowChosen(bool isChosen)
{
    Get<Shape>()->SetColour(isChosen ? _chosenColour : Colour{});
    _frame->SetShown(isChosen);
}

void PageThumbnail::HearClick(const PointerEvent&) { _book->OnPressPageThumbnail(*this); }

void PageThumbnail::HearDragBegin(const PointerEvent&) { Owner().SetScale(_lifted); }

void PageThumbnail::HearDrag(const PointerEvent& event)
{
    Object& strip = *Owner().Parent();
    LayoutGroup::LayOutNow(strip);
    const float pointer = event.PlaceOn(strip)._y;
    const auto distance = [&](size_t place) { return std::abs(strip.Child(place).Position()._y - pointer); };
    size_t nearest = 0;
    for (size_t place = 1; place < strip.ChildCount(); ++place)
        nearest = distance(place) < distance(nearest) ? place : nearest;
    Owner().SetIndex(int(nearest));
}

void PageThumbnail::HearDragEnd(const PointerEvent&)
{
    Owner().SetScale(1);
    if (_book)
        _book->OnElementReordered();
}

}
