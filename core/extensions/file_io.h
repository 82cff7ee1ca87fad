#pragma once
#include <optional>
#include <string>
#include <string_view>

/// Whole text files, in the app's own folder or packed with the app. For everything else there are engine::Files.
namespace FileIO {

bool WriteToPersistentStorage(std::string_view fileName, std::string_view content);
std::optional<std::string> ReadFromPersistentStorage(std::string_view fileName); // a failure is logged
std::optional<std::string> ReadTextFromResources(std::string_view path);         // "Localization/Data/Defaults"
bool ExistsInPersistentStorage(std::string_view fileName);
void DeleteFile(std::string_view path);

}
