#pragma once
#include "backend/metadata/tools_data.h"
#include "tools/editing/stored_files.h"
#include <set>

// Call these when an author has named a picture or voice. They look for the file in the school's storage, and tell the
// author if children couldn't see or hear it. If the address is empty, or the network is missing, they say nothing.
void TellIfNoPicture(const std::string& address);
void TellIfNoVoice(const std::string& address);

struct FoundFiles {
    std::vector<std::string> _faults; // a sentence for each file that children would miss
    TextMap<std::string> _versions;   // by file name, such as "ImagesLibrary/moon.png"
};

/// Checks all files that the records name. Returns one result for each record.
Answer<std::vector<FoundFiles>> FindFiles(std::vector<ToolsRecord> records, Extent extent,
                                          std::shared_ptr<StoredFiles> stored = std::make_shared<StoredFiles>());
std::vector<std::string> FindDeadIcons(const ToolsRecord& record); // a sentence for each icon that opens nothing
/// An author's file may have the same name as a file of the school's library. All exercises then use the author's. This
/// returns a sentence for each such file. The author may want that, so each file is reported only once: `told` keeps
/// the names.
std::vector<std::string> FindReplacing(const StoredFiles& stored, std::set<std::string>& told);
