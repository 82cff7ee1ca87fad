#include "content/designed_page/static_document.h"
#include "engine/ui/lists/scroll_view.h"
#include "engine/ui/slider.h"
#include <algorithm>

COMPONENT(StaticDocument);

void StaticDocument::OnCreate()
{
    staticPage->OnPopulateBegin.Add(
        this, [this](const StaticPageData& data) { UpdateContainerSize(data.pageLengthInInches); });
}

float StaticDocument::LengthBeyondScreen(float pageLengthInInches)
{
    return std::max(pageLengthInInches - defaultDocumentSizeInInches, 0.f) * documentLengthUnitsPerInch;
}

void StaticDocument::UpdateContainerSize(float pageLengthInInches)
{
    const float extra = LengthBeyondScreen(pageLengthInInches);
    Object& page = *_scroll->_content;
    page.SetSize({page.Size()._x, page.Parent()->Size()._y + extra});
    _scroll->_uprightBar->SetShown(extra > 0);
    ScrollToTop();
}

void StaticDocument::ScrollToTop() { _scroll->SetUpright(1); }
