#pragma once
#include "engine/core.h"
#include "engine/storage/json.h"

/// The files about content. A first copy of each comes with the app; what is read and renewed is the working copy in
/// the app's own folder.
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
void CopyMissing();                              // working copies that are not there yet
bool Write(std::string_view name, std::string_view text);

/// Would the app understand this text as the content of that file? Not for the four named above.
bool IsSound(std::string_view name, std::string_view text);
bool HoldsItsRecords(std::string_view name, std::string_view text, std::string* error); // the same, without the log
bool IsWhole(std::string_view text); // records by their ids, whatever stands in them

std::string ReadCopy(std::string_view name);
/// Puts the copy that came with the app in the place of a missing or broken one. Empty if there is none.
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
