#include "home/archives/horizontal_cards.h"
#include "engine/ui/lists/scroll_view.h"
#include "home/free_play/archives_card.h"
#include <algorithm>

namespace student::archives {

/// The list is mirrored, so that it begins on the right. The cards in it are mirrored back.
constexpr Point3 Mirrored{-1, 1, 1};

void HorizontalCards::OnStart() { Scroll()._view->SetScale(Mirrored); }

void HorizontalCards::RowMade(Object& card)
{
    card.SetScale(Mirrored);
    card.Get<ArchivesCard>()->longClickableItem->longClickListener = this;
}

void HorizontalCards::FillRow(Object& card, int index)
{
    const ContentData& item = _items[size_t(index)];
    const ContentMetadata* content = item._contentMetadata();
    if (!content)
        return;
    card.Get<ArchivesCard>()->longClickableItem->contentMetadata = *content;
    card.Get<ArchivesCard>()->PopulateData(item);
}

// ---- items ----

void HorizontalCards::InitializeWithItems(const Items& items, int groupIndex)
{
    _horizontalGroupIndex = groupIndex;
    SetItemsAndUpdate(items);
}

void HorizontalCards::SetItemsAndUpdate(const Items& items)
{
    _items = items;
    NotifyAdapter();
}

void HorizontalCards::AddItemsAndUpdate(const Items& items)
{
    _items.insert(_items.end(), items.begin(), items.end());
    NotifyAdapter();
}

void HorizontalCards::RemoveItemsAndUpdate(int count)
{
    _items.resize(_items.size() - std::min(_items.size(), size_t(std::max(count, 0))));
    NotifyAdapter();
}

void HorizontalCards::ClearItemsAndUpdate() { SetItemsAndUpdate({}); }

void HorizontalCards::NotifyAdapter() { SetCount(int(_items.size())); }

void HorizontalCards::OnItemLongClicked(LongClickableItem& item)
{
    if (!IsDragged())
        item.Owner().Get<ArchivesCard>()->Open(PlayTypeOf(item));
}

}
