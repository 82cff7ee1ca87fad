#pragma once
#include "engine/core.h"
#include <optional>

// Copies template files from the content management to the storage, one file and one upload at a time. The job runs on
// the AppLauncher, so it continues when the screens change. No failure stops it.
namespace CustomMenuItems {

using FileNames = std::vector<std::string>;

inline std::optional<FileNames> _filters; // the files to copy; all if unset
inline Event<> _downloadCompleteListener; // raised once at the end of each run, even if it failed

/// The folder of the copies that are packed with the app. Only files that are there already are updated.
inline std::string SeedFolder; // if empty, the one that belongs to this program
std::string SeedPath(std::string_view name);

bool IsSynchronised(std::string_view name); // true if the content management has this file
FileNames GetLocalRemoteJSONsMapping();     // the files that the filters choose, in the order in which they are copied

void DownloadJsons();
Routine DownloadJsonFiles();
Routine DownloadJsonFile(std::string address, std::string name);
Routine SaveJson(std::string name, std::string text); // checks it, writes the working copy, uploads .txt and .json
Routine UploadFile(std::string path, std::string uploadName);
Routine UpdateTemplateConfigFile(FileNames selection);

// ---- for developers ----

void ResetTemplatesConfig();
void UpdateContentMetaData();
inline void FetchAndAssignBundlesToBrowser() {} // does nothing: bundles needn't be registered

}
