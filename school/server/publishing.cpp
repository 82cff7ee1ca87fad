#include "core/extensions/strings.h"
#include "core/vocabulary/storage_addresses.h"
#include "school/server/school.h"
#include <algorithm>

// The authoring tools upload files into "templates/JSONs/". The school saves only the records that differ from those of
// the content program. Each file has a version number: the school saves how much authors have added to this number.
namespace school {

static const std::string VersionFile = "TemplatesConfigV2", Raises = "/published/raises.json";
static const std::string ToolsFile = "ProductionToolsData", ScannedFile = "Interactive3DBooksOCRData";

// ---- versions ----

struct Versions {
    TextMap<int32_t> _standaloneJsonVersionMap, _templatesJsonVersionMap;
    TextMap<std::string> _bundlesVersion;
    int32_t* Of(std::string_view name)
    {
        int32_t* version = _standaloneJsonVersionMap.Find(name);
        return version ? version : _templatesJsonVersionMap.Find(name);
    }
    DESCRIBE_RECORD(Versions, _standaloneJsonVersionMap, _templatesJsonVersionMap, _bundlesVersion)
};

template <class T>
static T ReadOrEmpty(const std::string& text)
{
    T record;
    return FromJson(text, record) ? record : T();
}

std::string School::PublishedVersions() const
{
    const auto raises = ReadKept<TextMap<int32_t>>(_ownFolder + Raises);
    if (raises.IsEmpty())
        return {};
    auto versions = ReadOrEmpty<Versions>(File("files/templates/JSONs/" + VersionFile + ".txt"));
    for (const auto& [name, raise] : raises)
        if (int32_t* version = versions.Of(name))
            *version += raise;
    return ToJson(versions);
}

/// No version is ever lowered: apps that have the higher one would never notice a change again.
bool School::PublishVersions(const std::string& text) const
{
    Versions sent;
    if (!FromJson(text, sent))
        return false;
    const auto made = ReadOrEmpty<Versions>(File("files/templates/JSONs/" + VersionFile + ".txt"));
    auto raises = ReadKept<TextMap<int32_t>>(_ownFolder + Raises);
    for (const auto* versions : {&made._standaloneJsonVersionMap, &made._templatesJsonVersionMap})
        for (const auto& [name, version] : *versions)
            if (const int32_t* wished = sent.Of(name); wished && *wished > version)
                raises[name] = std::max(raises[name], *wished - version);
    WriteFile(_ownFolder + Raises, ToJson(raises));
    return true;
}

// ---- records ----

std::string School::Published(const std::string& name) const
{
    if (name == VersionFile)
        return PublishedVersions();
    const Records changed = KeptRecords("published/" + name);
    if (changed.IsEmpty())
        return {};
    Records records = MadeRecords(name);
    for (const auto& [id, record] : changed)
        records[id] = record;
    return ToJson(records);
}

bool School::Publish(const std::string& name, const std::string& text) const
{
    if (name == VersionFile)
        return PublishVersions(text);
    Records sent, changed;
    if (!FromJson(text, sent))
        return false;
    const Records made = MadeRecords(name);
    for (const auto& [id, record] : sent)
        if (const OpaqueJson* own = made.Find(id); !own || *own != record)
            changed[id] = record;
    WriteFile(_ownFolder + "/published/" + name + ".txt", ToJson(changed));
    if (name == ToolsFile)
        EnterAuthoredInputs();
    return true;
}

// ---- new books and pages ----

namespace {

struct AuthoredPage {
    std::string _image;
    DESCRIBE_RECORD(AuthoredPage, _image)
};

struct ToolRecord {
    int32_t toolType = 0;
    std::vector<AuthoredPage> _ebookPages;
    TextMap<std::string> _fileVersions;               // by file name, such as "ImagesLibrary/moon.png"
    bool IsDocument() const { return toolType == 2; } // a long page that scrolls; it isn't a content of its own
    ContentType Type() const
    {
        return toolType == 1 ? ContentType::InteractiveEbooks : ContentType::StaticToolTemplate;
    }
    std::string Cover() const
    {
        return std::string(_ebookPages.empty() ? "" : Trimmed(_ebookPages.front()._image)); // typed by hand
    }
    std::string OnShelf() const
    {
        const std::string file = "ImagesLibrary/" + (Cover().empty() ? "books.png" : Cover());
        const std::string* version = _fileVersions.Find(file);
        return WithVersion(file, version ? *version : "");
    }
    DESCRIBE_RECORD(ToolRecord, toolType, _ebookPages, _fileVersions)
};

struct ScannedBook {
    std::string _name, _coverPageImage;
    int32_t _version = 0;
    /// The address contains the book's version. Each export uses the same file names, so apps would otherwise keep
    /// showing the picture that they have cached for this address.
    std::string Cover() const
    {
        return WithVersion(_coverPageImage.starts_with("page-") ? _coverPageImage : "cover-front.png",
                           std::to_string(_version));
    }
    DESCRIBE_RECORD(ScannedBook, _name, _coverPageImage, _version)
};

struct BookInput {
    std::string _id, _ebookPages, _coverPageImage, _endPageImage;
    int32_t _ebookMinimumTime = 0, _listeningModeEnabled = 1;
    DESCRIBE_RECORD(BookInput, _id, _ebookPages, _coverPageImage, _endPageImage, _ebookMinimumTime,
                    _listeningModeEnabled)
};

struct PageInput {
    std::string _id;
    Texts _staticPages;
    DESCRIBE_RECORD(PageInput, _id, _staticPages)
};

}

static OpaqueJson InputFor(const std::string& id, const ToolRecord& record)
{
    if (record.Type() == ContentType::StaticToolTemplate)
        return {ToJson(PageInput{id, {id}}, {._compact = true})};
    const std::string end = record._ebookPages.empty() ? "" : record._ebookPages.back()._image;
    const int secondsToRead = std::min(5 * int(record._ebookPages.size()), 20);
    return {ToJson(BookInput{id, id, record.Cover(), end, secondsToRead}, {._compact = true})};
}

/// What the tools have published into this file under ids that the content program doesn't use.
Records School::NewRecords(const std::string& file) const
{
    Records published = KeptRecords("published/" + file), records;
    const Records made = published.IsEmpty() ? Records() : MadeRecords(file);
    for (const auto& [id, record] : published)
        if (!made.Has(id) && id != "$type")
            records[id] = record;
    return records;
}

std::vector<ContentMetadata> School::AuthoredContents() const
{
    std::vector<ContentMetadata> contents;
    const auto add = [&](const std::string& id, ContentType type, const std::string& name, const std::string& picture) {
        ContentMetadata& item = contents.emplace_back(id, type, "");
        item._contentName = name;
        item._thumbUrl = _address + "bucket/" + picture;
    };
    for (const auto& [id, record] : NewRecords(ToolsFile))
        if (const auto tool = ReadOrEmpty<ToolRecord>(record._text); !tool.IsDocument())
            add(id, tool.Type(), id, tool.OnShelf());
    for (const auto& [id, record] : NewRecords(ScannedFile)) {
        const auto book = ReadOrEmpty<ScannedBook>(record._text);
        add(id, ContentType::Interactive3DBooksOCRData, book._name,
            "OCRToolData/books_pages/" + id + "_" + book.Cover());
    }
    return contents;
}

/// Adds the records that the app needs to play the published books and pages. Each record tells a template which book
/// or page to play.
void School::EnterAuthoredInputs() const
{
    Records tools = KeptRecords("published/" + ToolsFile);
    auto raises = ReadKept<TextMap<int32_t>>(_ownFolder + Raises);
    for (const ContentMetadata& item : AuthoredContents()) {
        const std::string name(NameOfType(item._contentType));
        if (!tools.Has(item._id) || MadeRecords(name).Has(item._id)) // exercises aren't replaced
            continue;
        const OpaqueJson input = InputFor(item._id, ReadOrEmpty<ToolRecord>(tools[item._id]._text));
        Records inputs = KeptRecords("published/" + name);
        if (std::exchange(inputs[item._id], input) == input)
            continue;
        ++raises[name];
        (void)ChangeTemplates(name, input._text);
        WriteFile(_ownFolder + "/published/" + name + ".txt", ToJson(inputs));
    }
    WriteFile(_ownFolder + Raises, ToJson(raises));
}

}
