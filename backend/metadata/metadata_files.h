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

/// Returns true if `text` has the right form for the file `name`, and logs an error if not. Don't call this for
/// FILE_CONTENT_METADATA, FILE_AVATAR, FILE_PINS or FILE_CONFIG: the function doesn't know their form.
bool IsValid(std::string_view name, std::string_view text);
/// Makes the same check as IsValid, but stores the error in `error` instead of logging it.
bool HoldsItsRecords(std::string_view name, std::string_view text, std::string* error);
/// Returns true if `text` is complete JSON like {"MCQ_1": {…}, "MCQ_2": {…}}. Use this to find out whether a download
/// broke off. What the records contain isn't checked.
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
