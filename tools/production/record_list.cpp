#include "tools/production/record_list.h"
#include "backend/services/metadata_service.h"
#include "content/designed_page/static_document.h"
#include "core/pictures/image_cache.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "templates/reading_books/story_book/ib_editor_utils.h"
#include "tools/production/tools_store.h"
#include <algorithm>

COMPONENT(RecordList);

void RecordList::List(ToolType type)
{
    _unposted = ToolsStore::UnpostedIds();
    _ids.clear();
    for (const auto& [id, record] : Metadata().GetProductionToolsData())
        if (record && record->toolType == type)
            _ids.push_back(id);
    std::ranges::reverse(_ids); // new ones are added at the end
    SetCellCount(int(_ids.size()));
}

void RecordList::CellMade(Object& cell, Object&)
{
    cell.Get<Button>()->_click.Add(this, [this, &cell] { _chosen.Raise(std::string(cell.NameText())); });
}

void RecordList::FillCell(Object& cell, int index)
{
    const std::string& id = _ids[size_t(index)];
    cell._name = Name(id);
    cell.Find<Text>("Label")->SetText(std::ranges::count(_unposted, id) ? id + " (not posted)" : id);

    const ToolsRecord* record = Metadata().GetProductionToolsData().Find(id);
    const auto* design = record ? dynamic_cast<const StaticPageData*>(&**record) : nullptr;
    const auto* book = record ? dynamic_cast<const InteractiveEbooksEditorData*>(&**record) : nullptr;
    StaticPage& page = *cell.Find<StaticPage>("Picture/Page");
    page.Clear();
    if (design) {
        const bool isDocument = design->toolType == ToolType::StaticDocumentDesign;
        Point size = isDocument ? _documentSize : _pageSize;
        page.Owner().SetScale(page.Owner().Parent()->Size()._x / size._x);
        if (isDocument)
            size._y += StaticDocument::LengthBeyondScreen(design->pageLengthInInches);
        page.Owner().SetSize(size);
        page.Populate(*design);
    }
    const bool hasCover = book && !book->_ebookPages.empty();
    cell.Find("Picture/Cover")->SetShown(hasCover);
    if (hasCover)
        cell.Find<ImageCache>("Picture/Cover")->LoadImage(IBEditorUtils::GetImageUrl(book->_ebookPages.front()._image));
}
