#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"
#include <memory>
#include <set>

// Asks the school for a picture or voice that an author has just named, and tells if children couldn't see or hear it:
// else they would be the first to notice. Without a name or the network it says nothing.
void TellIfNoPicture(const std::string& address);
void TellIfNoVoice(const std::string& address);

/// All of a file takes time, but only that shows whether it is broken.
enum class Extent : bool { Whole, Start };

/// What the school has said: the names of files that children do without, and which one each other file is.
struct FileFindings {
    using Names = std::set<std::string>;
    Names _askedFor, _missing, _pictures, _voices;
    TextMap<std::string> _versions;
};

struct FoundFiles {
    std::vector<std::string> _faults; // a sentence for each; none if no child misses anything
    TextMap<std::string> _versions;   // as StorageAddresses has them
};

/// The same for all that records name. Nothing is asked for that the findings have.
Answer<std::vector<FoundFiles>> FindFiles(std::vector<ToolsRecord> records, Extent extent,
                                          std::shared_ptr<FileFindings> findings = std::make_shared<FileFindings>());
std::vector<std::string> FindDeadIcons(const ToolsRecord& record); // a sentence for each
