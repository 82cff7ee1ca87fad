#pragma once
#include "backend/metadata/tools_data.h"
#include "tools/editing/stored_files.h"
#include <set>

// Asks the school for a picture or voice that an author has just named, and tells if children couldn't see or hear it:
// else they would be the first to notice. Without a name or the network it says nothing.
void TellIfNoPicture(const std::string& address);
void TellIfNoVoice(const std::string& address);

struct FoundFiles {
    std::vector<std::string> _faults; // a sentence for each; none if no child misses anything
    TextMap<std::string> _versions;   // as StorageAddresses has them
};

/// The same for all that records name.
Answer<std::vector<FoundFiles>> FindFiles(std::vector<ToolsRecord> records, Extent extent,
                                          std::shared_ptr<StoredFiles> stored = std::make_shared<StoredFiles>());
std::vector<std::string> FindDeadIcons(const ToolsRecord& record); // a sentence for each
/// The same for files that take the place of the library's in exercises. It may be meant, so once is enough.
std::vector<std::string> FindReplacing(const StoredFiles& stored, std::set<std::string>& told);
