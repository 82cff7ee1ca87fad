#include "tools/editing/named_files.h"
#include "backend/metadata/metadata_files.h"
#include "core/vocabulary/content_type.h"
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

static std::vector<std::string> IdsNaming(const std::vector<std::string>& names, std::string_view fileOfRecords)
{
    TextMap<OpaqueJson> records;
    std::vector<std::string> ids;
    if (!FromJson(MetadataFiles::ReadCopy(fileOfRecords), records))
        return ids;
    for (const auto& [id, record] : records) {
        const auto isIn = [&text = record._text](const std::string& name) {
            return text.find('"' + name + '"') != text.npos;
        };
        if (std::ranges::any_of(names, isIn))
            ids.push_back(id);
    }
    return ids;
}

size_t ExercisesWith(const std::string& file)
{
    std::vector<std::string> names = IdsNaming({file}, "Audibles");
    names.push_back(file);
    size_t count = 0;
    for (const ContentType type : TypesWithTemplateFile())
        count += IdsNaming(names, NameOfType(type)).size();
    return count;
}
