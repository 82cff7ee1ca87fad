#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The app's own folder, with "/" at its end. Tests put it elsewhere with the environment variable DATA_FOLDER.
const std::string& DataFolder();
void SetDataFolder(std::string folder);

/// Begins the path of a file that came with the app: "packed:/Localization/Data/Defaults.txt".
inline constexpr std::string_view PackedFolder = "packed:/";

/// Paths are relative to the data folder, unless they begin with "/" or "packed:/". Names often come from outside, so a
/// path with ".." in it is refused everywhere.
namespace Files {

[[nodiscard]] bool Read(std::string_view path, std::string& content);

enum class Readers : uint8_t { All, Owner };
/// Makes missing folders. The old file stays whole until the new one is complete, whatever happens meanwhile.
bool Write(std::string_view path, std::string_view content, Readers readers = Readers::All);
bool HadNoRoom(); // the last write that failed did so on a full disk

bool Exists(std::string_view path); // a file or a folder
int64_t Size(std::string_view path);
bool Move(std::string_view from, std::string_view to); // replaces a file that is there
bool Delete(std::string_view path);                    // also a folder with all that is in it
bool MakeFolder(std::string_view path);
std::vector<std::string> List(std::string_view folder); // names of files, and of folders with "/" at their end, sorted

/// Empty if the name would lead out of the folder.
std::string Join(std::string_view folder, std::string_view name);

/// The full path, for libraries that open files themselves; empty if the path is refused.
std::string SystemPath(std::string_view path);
/// Where to write a file before it gets its real name. Every call gives another path and makes missing folders. List
/// leaves such files out.
std::string UnfinishedPath(std::string_view path);

}

}
