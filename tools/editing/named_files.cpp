#include "tools/editing/named_files.h"
#include "core/vocabulary/storage_addresses.h"
#include "templates/reading_books/story_book/ib_editor_utils.h"

static void AddPage(const StaticPageData& page, NamedFiles& named)
{
    for (const StaticPageData::Element& element : page.pageElements) {
        if (!element)
            continue;
        named._pictures.insert(StorageAddresses::FileAt(element->AssociatedImageUrl()));
        named._voices.insert(StorageAddresses::FileAt(element->AssociatedAudioUrl()));
        if (const auto* icon = element.As<PopupElementData>())
            named._contents.insert(icon->contentId);
    }
}

static void AddBook(const InteractiveEbooksEditorData& book, NamedFiles& named)
{
    for (const IEbookPaper& page : book._ebookPages) {
        named._pictures.insert(IBEditorUtils::GetImageFile(page._image));
        for (const IEbookLineData& line : page._lineData)
            named._voices.insert(IBEditorUtils::GetAudioFile(line._audioFile));
        if (page._contentDetails._position > 0)
            named._contents.insert(page._contentDetails._contentID);
    }
}

NamedFiles::NamedFiles(const ToolsRecord& record)
{
    if (const auto* page = record.As<StaticPageData>())
        AddPage(*page, *this);
    if (const auto* book = record.As<InteractiveEbooksEditorData>())
        AddBook(*book, *this);
    for (auto* names : {&_pictures, &_voices, &_contents})
        names->erase("");
}
