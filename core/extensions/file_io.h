#pragma once
#include <optional>
#include <string>
#include <string_view>

/// Reads and writes whole text files in the app's data folder, and reads those that are packed with the app. For
/// everything else, use engine::Files.
namespace FileIO {

bool WriteToPersistentStorage(std::string_view fileName, std::string_view content);
std::optional<std::string> ReadFromPersistentStorage(std::string_view fileName); // a failure is logged
std::optional<std::string> ReadTextFromResources(std::string_view path);         // pass the path without ".txt"
bool ExistsInPersistentStorage(std::string_view fileName);
void DeleteFile(std::string_view path);

}
