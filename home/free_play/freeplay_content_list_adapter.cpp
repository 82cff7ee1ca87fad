#include "home/free_play/freeplay_content_list_adapter.h"
#include "backend/services/metadata_service.h"
#include "core/extensions/collections.h"
#include "engine/ui/lists/scroll_view.h"
#include "home/free_play/archives_card.h"
#include <utility>

COMPONENT(FreeplayContentListAdapter);

void FreeplayContentListAdapter::CustomStart(const CategorySectionData& section, std::string categoryName)
{
    _categoryName = std::move(categoryName);
    OnDataRetrieved(section._contents);
}

/// The first section that this screen shows is scrolled to where the child last left the list. Sections that the child
/// chooses after that begin at the top.
void FreeplayContentListAdapter::OnDataRetrieved(std::vector<ContentData> items)
{
    _section = std::move(items);
    std::vector<std::string> ids;
    for (const ContentData& item : _section)
        ids.push_back(item._contentId);
    Metadata().LearnAbout(ids, While(this, [this] { ShowKnown(Position()); }));
    ShowKnown(std::exchange(normalizedScrollPos, 1));
}

void FreeplayContentListAdapter::ShowKnown(double position)
{
    _items = _section;
    std::erase_if(_items, [](const ContentData& item) { return !item._contentMetadata(); });
    SetCellCount(int(_items.size()));
    SetPosition(position);
}

void FreeplayContentListAdapter::OnDisable() { normalizedScrollPos = Position(); }

void FreeplayContentListAdapter::RowMade(Object& row)
{
    RecycledGrid::RowMade(row);
    row.SetSize({Scroll()._content->Size()._x, row.Size()._y});
}

/// Cards grow until they fill their row.
void FreeplayContentListAdapter::CellMade(Object& cell, Object&)
{
    const float width = (Scroll()._content->Size()._x + _cellSpacing) / float(CellsInRow()) - _cellSpacing;
    cell.SetSize({width, cell.Size()._y});
    cell.Get<ArchivesCard>()->longClickableItem->longClickListener = this;
}

void FreeplayContentListAdapter::FillCell(Object& cell, int index)
{
    ArchivesCard& card = *cell.Get<ArchivesCard>();
    card.PopulateData(_items[size_t(index)]);
    card.SetColour(InTurn(_colours, index + index / CellsInRow())); // neighbours differ
}

void FreeplayContentListAdapter::OnItemLongClicked(LongClickableItem& item)
{
    if (!IsDragged())
        item.Owner().Get<ArchivesCard>()->Open(_categoryName);
}
