#pragma once
#include "backend/metadata/tools_data.h"
#include "tools/editing/stored_files.h"
#include <set>

// These ask the school for a picture or voice that an author has just named, and tell the author if children couldn't
// see or hear it. Otherwise a child would be the first to notice. Without a name or the network they say nothing.
void TellIfNoPicture(const std::string& address);
void TellIfNoVoice(const std::string& address);

struct FoundFiles {
    std::vector<std::string> _faults; // a sentence for each file that children would miss
    TextMap<std::string> _versions;   // by file name, such as "ImagesLibrary/moon.png"
};

/// Checks all files that the records name.
Answer<std::vector<FoundFiles>> FindFiles(std::vector<ToolsRecord> records, Extent extent,
                                          std::shared_ptr<StoredFiles> stored = std::make_shared<StoredFiles>());
std::vector<std::string> FindDeadIcons(const ToolsRecord& record); // a sentence for each icon that opens nothing
/// A sentence for each of the school's files that exercises use instead of the library's file of the same name. The
/// author may want that, so each file is reported only once: `told` keeps the names.
std::vector<std::string> FindReplacing(const StoredFiles& stored, std::set<std::string>& told);
