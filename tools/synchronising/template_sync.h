#pragma once
#include "engine/core.h"
#include <optional>

// Brings template files from the content management into the storage. One file and one upload at a time, on the
// launcher, so a run goes on whatever happens to the screens. No failure stops it.
namespace CustomMenuItems {

using FileNames = std::vector<std::string>;

inline std::optional<FileNames> _filters; // none: all files
inline Event<> _downloadCompleteListener; // once for each run, however it ends

/// Where the copies lie that are packed with the app. Only those that are there already are renewed.
inline std::string SeedFolder; // empty: this program's own
std::string SeedPath(std::string_view name);

bool IsSynchronised(std::string_view name); // is it a file of the content management?
FileNames GetLocalRemoteJSONsMapping();     // what the filters choose, in the order of work

void DownloadJsons();
Routine DownloadJsonFiles();
Routine DownloadJsonFile(std::string address, std::string name);
Routine SaveJson(std::string name, std::string text); // checks it, writes the working copy, uploads it twice
Routine UploadFile(std::string path, std::string uploadName);
Routine UpdateTemplateConfigFile(FileNames selection);

// ---- for developers ----

void ResetTemplatesConfig();
void UpdateContentMetaData();
inline void FetchAndAssignBundlesToBrowser() {} // bundles need no entry anywhere

}
