#pragma once
#include "backend/metadata/tools_data.h"
#include "tools/editing/stored_files.h"
#include <set>

// Call these when an author has typed the name of a picture or voice. They look for the file in the school's storage,
// and tell the author if children couldn't see or hear it. If the address is empty or there is no network, no message
// appears.
void TellIfNoPicture(const std::string& address);
void TellIfNoVoice(const std::string& address);

struct FoundFiles {
    std::vector<std::string> _faults; // a sentence for each file that children couldn't see or hear
    TextMap<std::string> _versions;   // the files' versions, by names such as "ImagesLibrary/moon.png"
};

/// Checks all files that the records name. Returns one result for each record.
Answer<std::vector<FoundFiles>> FindFiles(std::vector<ToolsRecord> records, Extent extent,
                                          std::shared_ptr<StoredFiles> stored = std::make_shared<StoredFiles>());
/// Returns a sentence for each icon that opens nothing.
std::vector<std::string> FindDeadIcons(const ToolsRecord& record);
/// Returns a sentence for each of the author's files that has the same name as a file of the school's library. All
/// exercises then use the author's file, which the author may have intended. So each file is only reported once: this
/// adds its name to `told`.
std::vector<std::string> FindReplacing(const StoredFiles& stored, std::set<std::string>& told);
