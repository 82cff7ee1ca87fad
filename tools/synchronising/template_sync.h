#pragma once
#include "engine/core.h"
#include <optional>

// Publishes template files: copies them from the content management service, which keeps the authors' records, to the
// storage, from which children's apps download them. This goes on in the background when the author opens another
// screen. If a file fails, the next one follows.
namespace CustomMenuItems {

using FileNames = std::vector<std::string>;

inline std::optional<FileNames> _filters; // the files to copy; if unset, all files are copied
inline Event<> _downloadCompleteListener; // raised once at the end of each run, even if it failed

/// The folder with the template files that are packed with the app. Publishing also updates these files, but adds no
/// new ones. Tests set a folder of their own here. If no folder is set, the one in this program's assets is used.
inline std::string SeedFolder;
std::string SeedPath(std::string_view name);

bool CanBePublished(std::string_view name); // true if this is one of the files that authors can publish
FileNames GetLocalRemoteJSONsMapping();     // the files that the next run will copy, in this order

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
inline void FetchAndAssignBundlesToBrowser() {} // does nothing: bundles needn't be registered

}
