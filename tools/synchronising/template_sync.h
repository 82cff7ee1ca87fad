#pragma once
#include "engine/core.h"
#include <optional>

// Publishes template files, which contain the authors' records. Publishing copies the files from the content management
// service to the storage. Children's apps download them from there. If the author opens another screen meanwhile, the
// copying continues in the background. A file that can't be copied doesn't stop the others.
namespace CustomMenuItems {

using FileNames = std::vector<std::string>;

inline std::optional<FileNames> _filters; // the files to copy; if unset, all files are copied
inline Event<> _downloadCompleteListener; // raised once at the end of each run, even if it failed

/// The folder of the template files that are packed with the app. Publishing updates these files, too. If the name is
/// empty, the folder in assets/ is used. Tests set another folder, to leave the project's own files unchanged.
inline std::string SeedFolder;
std::string SeedPath(std::string_view name);

bool CanBePublished(std::string_view name); // true if this is one of the files that authors can publish
FileNames GetLocalRemoteJSONsMapping();     // the names of the files that DownloadJsons() will copy

void DownloadJsons();
Routine DownloadJsonFiles();
Routine DownloadJsonFile(std::string address, std::string name);
/// Checks the text, writes it into the file that the app reads, and uploads it twice, as .txt and as .json.
Routine SaveJson(std::string name, std::string text);
Routine UploadFile(std::string path, std::string uploadName);
Routine UpdateTemplateConfigFile(FileNames selection);

// ---- for developers ----

void ResetTemplatesConfig();
void UpdateContentMetaData();
inline void FetchAndAssignBundlesToBrowser() {} // intentionally empty; nothing in the project calls it

}
