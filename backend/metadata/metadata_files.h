#pragma once
#include "engine/core.h"
#include "engine/storage/json.h"

/// The files that describe content. They are packed with the app. The app copies them into its data folder, where it
/// reads the copies and replaces them by newer ones from the school.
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

/// Returns true if `text` has the right form for the file `name`, and logs an error if not. Don't call it for the four
/// files whose names are constants above, as it doesn't know their form.
bool IsValid(std::string_view name, std::string_view text);
/// Like IsValid, but puts the error into `error` instead of logging it.
bool HoldsItsRecords(std::string_view name, std::string_view text, std::string* error);
/// Returns true if the text is complete JSON with one record for each id. It doesn't check what the records contain.
bool IsWhole(std::string_view text);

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
