#include "tools/production/tools_store.h"
#include "backend/metadata/metadata_files.h"
#include "engine/storage/files.h"

static const std::string StoreName = "ProductionToolsData";

static std::string Path() { return MetadataFiles::GetLocalPath(StoreName); }

static bool Read(TextMap<ToolsRecord>& records)
{
    std::string text;
    return !Files::Exists(Path()) || (Files::Read(Path(), text) && FromJson(text, records));
}

/// "JSONs/ProductionToolsData.unsaved-1.txt", with the first number that is free.
static std::string WriteBeside(const std::string& what, std::string_view text)
{
    for (int number = 1;; ++number)
        if (const std::string path = MetadataFiles::GetLocalPath(StoreName + "." + what + "-" + std::to_string(number));
            !Files::Exists(path))
            return Files::Write(path, text) ? path : "";
}

bool ToolsStore::IsReadable()
{
    TextMap<ToolsRecord> records;
    return Read(records);
}

bool ToolsStore::Put(const ToolsRecord& record)
{
    TextMap<ToolsRecord> records;
    if (!Read(records))
        return false;
    records[record->id] = record;
    return Files::Write(Path(), ToJson(records, {._compact = true, ._typeNames = true}));
}

std::string ToolsStore::KeepBeside(const ToolsRecord& record) { return WriteBeside("unsaved", PostedBody(record)); }

void ToolsStore::KeepIfUnreadable()
{
    if (!IsReadable())
        WriteBeside("unreadable", MetadataFiles::ReadCopy(StoreName));
}

std::string ToolsStore::PostedBody(const ToolsRecord& record)
{
    return "[" + ToJson(record, {._typeNames = true}) + "]";
}
