#pragma once
#include "engine/core.h"
#include "engine/storage/json.h"

/// The files that describe content. They come with the app, which reads and updates working copies in its own folder.
namespace MetadataFiles {

inline constexpr const char* LOCAL_JSON_FOLDER = "JSONs";
inline constexpr const char* JSON_SUFFIX = ".txt";
inline constexpr const char* REMOTE_FOLDER_PATH = "templates/JSONs/";
inline constexpr const char* PROJ_FOLDER_METADATA = "Metadata";
inline constexpr const char* FILE_CONTENT_METADATA = "ContentMetadata";
inline constexpr const char* FILE_AVATAR = "Avatar";
inline constexpr const char* FILE_PINS = "PinCollection";
inline constexpr const char* FILE_CONFIG = "TemplatesConfigV2";

std::string GetLocalPath(std::string_view name); // "JSONs/Audibles.txt"
void CopyMissing();                              // makes working copies that don't exist yet
bool Write(std::string_view name, std::string_view text);

/// Whether the app can read `text` as the content of the file `name`. Not for the four files named above.
bool IsSound(std::string_view name, std::string_view text);
/// Like IsSound, but logs nothing.
bool HoldsItsRecords(std::string_view name, std::string_view text, std::string* error);
bool IsWhole(std::string_view text); // whether the text is a table of records by id, whatever the records contain

std::string ReadCopy(std::string_view name);
/// Replaces a missing or broken copy with the file that came with the app. Returns its text, empty if there is none.
std::string Restore(std::string_view name);

template <class T>
T Read(std::string_view name)
{
    T records{};
    std::string error;
    if (FromJson(ReadCopy(name), records, &error))
        return records;
    LogError("{}: {}", name, error);
    records = {};
    return FromJson(Restore(name), records) ? records : T{};
}

}
