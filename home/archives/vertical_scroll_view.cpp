#include "home/archives/vertical_scroll_view.h"
#include "engine/draw/shape.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "home/archives/horizontal_list_view.h"
#include "home/deliverables/picture_pool.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"

namespace student::archives {

COMPONENT(HorizontalAdapterViewsHolder);
COMPONENT(VerticalScrollView);

void VerticalScrollView::CustomStart(const CategorySectionData& section)
{
    _items.clear();
    OnDataRetrieved(section);
}

void VerticalScrollView::OnDataRetrieved(const CategorySectionData& section)
{
    _items.insert(_items.begin(), section._contents.begin(), section._contents.end());
    SetCount(int(_items.size()));
    UIManager::DestroyUI<LoadingUI>();
}

void VerticalScrollView::RowMade(Object& row)
{
    row.Get<HorizontalAdapterViewsHolder>()->horizontalListView->InitializeWithItems({}, _rowsMade++);
}

void VerticalScrollView::FillRow(Object& row, int index)
{
    constexpr float Dark = 226 / 255.0f, Light = 239 / 255.0f;
    const auto& band = *row.Get<HorizontalAdapterViewsHolder>();
    const float shade = _horizontalLayoutIndex++ % 2 ? Dark : Light;
    band.horizontalGridBackground->SetColour({shade, shade, shade, 1});
    if (const ContentMetadata* content = _items[size_t(index)]._contentMetadata()) {
        band.categoryName->SetText(content->_contentName);
        Get<PicturePool>()->Show(*band.categoryThumbnail, content->RelativeThumbUrl());
    }
}

void VerticalScrollView::BeforeReuse(Object& row, int)
{
    row.Get<HorizontalAdapterViewsHolder>()->horizontalListView->ClearItemsAndUpdate();
}

void VerticalScrollView::OnDisable() { normalizedScrollPos = Position(); }

}
