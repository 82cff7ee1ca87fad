#pragma once
#include "engine/core.h"
#include "engine/storage/json.h"

/// The files that describe content. They are packed with the app, which copies them into its data folder, and reads and
/// updates the copies there.
namespace MetadataFiles {

inline constexpr const char* LOCAL_JSON_FOLDER = "JSONs";
inline constexpr const char* JSON_SUFFIX = ".txt";
inline constexpr const char* REMOTE_FOLDER_PATH = "templates/JSONs/";
inline constexpr const char* PROJ_FOLDER_METADATA = "Metadata";
inline constexpr const char* FILE_CONTENT_METADATA = "ContentMetadata";
inline constexpr const char* FILE_AVATAR = "Avatar";
inline constexpr const char* FILE_PINS = "PinCollection";
inline constexpr const char* FILE_CONFIG = "TemplatesConfigV2";

std::string GetLocalPath(std::string_view name); // the path of the copy, such as "JSONs/Audibles.txt"
void CopyMissing();                              // makes the copies that don't exist yet
bool Write(std::string_view name, std::string_view text);

/// Returns whether the app could read this text if it were in the file `name`. Don't use it for the four files named
/// above.
bool IsValid(std::string_view name, std::string_view text);
/// Like IsValid, but logs nothing.
bool HoldsItsRecords(std::string_view name, std::string_view text, std::string* error);
bool IsWhole(std::string_view text); // whether the text is a table of records by id, whatever the records contain

std::string ReadCopy(std::string_view name);
/// Replaces a missing or broken copy with the file that is packed with the app. Returns the file's text, or an empty
/// one if there is no such file.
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
