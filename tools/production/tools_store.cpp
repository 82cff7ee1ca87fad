#include "tools/production/tools_store.h"
#include "backend/metadata/metadata_files.h"
#include "backend/services/metadata_service.h"
#include "engine/storage/files.h"
#include "engine/storage/json_extras.h"
#include "engine/text/utf16.h"
#include <algorithm>

static const std::string StoreName = "ProductionToolsData";

static std::string Path() { return MetadataFiles::GetLocalPath(StoreName); }
static std::string UnpostedPath() { return MetadataFiles::GetLocalPath(StoreName + ".unposted"); }
static std::string BuiltOnPath() { return MetadataFiles::GetLocalPath(StoreName + ".built-on"); }

// ---- records as JSON ----

static void AddWorkedOutMembers(const Kind& kind, const void* record, TextMap<std::string>& members)
{
    if (const auto* bare = RecordAs<ToolsBaseData>(kind, record))
        members["_id"] = bare->id;
    if (const auto* page = RecordAs<StaticPageData>(kind, record))
        members["_id"] = page->id;
    if (const auto* book = RecordAs<InteractiveEbooksEditorData>(kind, record))
        members["_id"] = book->id;
    if (const auto* text = RecordAs<TextElementData>(kind, record))
        members["AudioUrl"] = text->AudioUrl();
    if (const auto* picture = RecordAs<ImageElementData>(kind, record)) {
        members["AudioUrl"] = picture->AudioUrl();
        members["ImageUrl"] = picture->ImageUrl();
    }
}

constexpr JsonExtras Extras{._module = "App", ._addMembers = &AddWorkedOutMembers};

template <class... Records>
static bool IsOneOf(std::string_view type)
{
    return ((type == JsonTypeOf<Records>()) || ...);
}

static bool IsKnownKind(std::string_view type)
{
    // Different programs have written these files, and they name the type of a list differently, for example
    // "List`1[[Item" or "System.Collections.Generic.List`1[[Item". The same is true of the map of all records.
    std::string_view container = type.substr(0, type.find('`'));
    container.remove_prefix(container.rfind('.') + 1);
    return container == "List" || container == "Map" || container == "Dictionary" ||
           IsOneOf<ToolsBaseData, StaticPageData, TextElementData, TextElementData::TextRange, ImageElementData,
                   TableElementData, PopupElementData, SerializableVector2, InteractiveEbooksEditorData, IEbookPaper,
                   ContentDetails, IEbookLineData, LineAttributes, IEbookTimeLine, SimpleVector3>(type);
}

/// Returns false if the JSON names a type that this program doesn't know. Data of such a type would be lost when the
/// store is written again.
static bool NamesOnlyKnownKinds(std::string_view json)
{
    constexpr std::string_view Key = "\"$type\"", Blanks = " \t\r\n";
    for (size_t at = json.find(Key); at != json.npos; at = json.find(Key, at + 1)) {
        const size_t colon = json.find_first_not_of(Blanks, at + Key.size());
        if (colon == json.npos || json[colon] != ':') // this is part of an author's text
            continue;
        const std::string_view value = json.substr(json.find('"', colon) + 1);
        if (!IsKnownKind(value.substr(0, value.find_first_of(",\""))))
            return false;
    }
    return true;
}

// ---- the file ----

using Records = TextMap<ToolsRecord>;

static bool Read(const std::string& path, Records& records)
{
    std::string text;
    return !Files::Exists(path) || (Files::Read(path, text) && FromJson(text, records) && NamesOnlyKnownKinds(text));
}

static bool Write(const std::string& path, const Records& records)
{
    return Files::Write(path, ToJson(records, {._compact = true, ._typeNames = true}, Extras));
}

static bool RestoreUnposted()
{
    Records records, unposted;
    if (!Read(Path(), records) || !Read(UnpostedPath(), unposted))
        return false;
    for (const auto& [id, record] : unposted)
        records[id] = record;
    return unposted.IsEmpty() || Write(Path(), records);
}

/// Returns the earlier versions on which each waiting record is based. If their file can't be read, no work is lost:
/// the author is only asked once more whether to replace a record.
static TextMap<ToolsStore::Versions> ReadBuiltOn()
{
    std::string text;
    TextMap<ToolsStore::Versions> all;
    return Files::Read(BuiltOnPath(), text) && FromJson(text, all) ? all : TextMap<ToolsStore::Versions>();
}

bool ToolsStore::IsReadable()
{
    Records records;
    return Read(Path(), records);
}

ToolsRecord ToolsStore::Find(std::string_view id)
{
    Records records;
    const ToolsRecord* found = Read(Path(), records) ? records.Find(id) : nullptr;
    return found ? *found : ToolsRecord();
}

bool ToolsStore::IsPossibleId(std::string_view id) { return !id.empty() && !id.starts_with('$'); }

std::string ToolsStore::NextId(std::string_view id)
{
    constexpr char16_t ArabicZero = 0x660;
    std::u16string next = Utf16(id);
    size_t at = next.find_last_not_of(u")]") + 1;
    const char16_t zero = at > 0 && next[at - 1] >= ArabicZero ? ArabicZero : u'0';
    const auto isDigit = [&](char16_t code) { return code >= zero && code <= zero + 9; };
    if (at == 0 || !isDigit(next[at - 1]))
        return std::string(id) + "2";
    while (at > 0 && next[at - 1] == zero + 9)
        next[--at] = zero;
    if (at > 0 && isDigit(next[at - 1]))
        ++next[at - 1];
    else
        next.insert(at, 1, char16_t(zero + 1));
    return Utf8(next);
}

bool ToolsStore::Put(const ToolsRecord& record, const Versions& builtOn)
{
    Records unposted;
    if (!IsPossibleId(record->id) || !Read(UnpostedPath(), unposted))
        return false;
    unposted[record->id] = record;
    TextMap<Versions> all = ReadBuiltOn();
    all[record->id] = builtOn;
    return Files::Write(BuiltOnPath(), ToJson(all, {._compact = true})) && Write(UnpostedPath(), unposted) &&
           RestoreUnposted();
}

// ---- what the service doesn't have yet ----

void ToolsStore::Reload()
{
    if (RestoreUnposted())
        Metadata().RefreshToolsData();
}

void ToolsStore::MarkPosted(const ToolsRecord& record)
{
    Records unposted;
    const ToolsRecord* waiting = Read(UnpostedPath(), unposted) ? unposted.Find(record->id) : nullptr;
    if (!waiting || PostedBody(*waiting) != PostedBody(record) || !RestoreUnposted())
        return;
    unposted.Remove(record->id);
    TextMap<Versions> all = ReadBuiltOn();
    if (Write(UnpostedPath(), unposted) && all.Remove(record->id))
        Files::Write(BuiltOnPath(), ToJson(all, {._compact = true}));
}

std::vector<std::string> ToolsStore::UnpostedIds()
{
    std::vector<std::string> ids;
    if (Records unposted; Read(UnpostedPath(), unposted))
        for (const auto& entry : unposted)
            ids.push_back(entry._key);
    return ids;
}

ToolsStore::Versions ToolsStore::VersionsOf(const ToolsRecord& stored)
{
    Versions versions;
    if (std::ranges::count(UnpostedIds(), stored->id))
        versions = ReadBuiltOn()[stored->id];
    versions.push_back(stored);
    return versions;
}

bool ToolsStore::TakeTheirs(const std::string& id, const ToolsRecord& theirs)
{
    Records records, unposted;
    if (!Read(Path(), records) || !Read(UnpostedPath(), unposted))
        return false;
    const ToolsRecord* here = records.Find(id);
    // If another copy of the tools on this computer has saved `theirs`, the store has that record already.
    if (here && PostedBody(*here) == PostedBody(theirs))
        return true;
    if (theirs)
        records[id] = theirs;
    else
        records.Remove(id);
    return (!unposted.Remove(id) || Write(UnpostedPath(), unposted)) && Write(Path(), records);
}

// ---- files beside the store ----

std::string ToolsStore::PathBeside(const std::string& what, int number)
{
    return MetadataFiles::GetLocalPath(StoreName + "." + what + "-" + std::to_string(number));
}

std::string ToolsStore::FreePathBeside(const std::string& what)
{
    for (int number = 1;; ++number)
        if (const std::string path = PathBeside(what, number); !Files::Exists(path))
            return path;
}

std::vector<std::string> ToolsStore::PathsBeside(const std::string& what)
{
    std::vector<std::string> paths;
    for (const std::string& file : Files::List(MetadataFiles::LOCAL_JSON_FOLDER))
        if (file.starts_with(StoreName + "." + what + "-") && file.ends_with(MetadataFiles::JSON_SUFFIX))
            paths.push_back(Files::Join(MetadataFiles::LOCAL_JSON_FOLDER, file));
    return paths;
}

std::string ToolsStore::KeepIfBroken()
{
    const std::string text = MetadataFiles::ReadCopy(StoreName), path = FreePathBeside("broken");
    Records records;
    return text.empty() || FromJson(text, records) || !Files::Write(path, text) ? "" : path;
}

std::string ToolsStore::SetWaitingAsideIfBroken()
{
    const std::string path = FreePathBeside("broken");
    Records records;
    return Read(UnpostedPath(), records) || !Files::Move(UnpostedPath(), path) ? "" : path;
}

std::string ToolsStore::PostedBody(const ToolsRecord& record)
{
    return "[" + ToJson(record, {._typeNames = true}, Extras) + "]";
}
