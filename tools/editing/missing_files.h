#pragma once
#include "backend/metadata/tools_data.h"
#include "tools/editing/stored_files.h"
#include <set>

// Call these functions when an author has typed the name of a picture or of a voice (a sound file). `address` is where
// the file should be in the school's storage. If the file is missing there, or if children's tablets can't read it, a
// message tells the author. If `address` is empty or there is no network, no message appears.
void TellIfNoPicture(const std::string& address);
void TellIfNoVoice(const std::string& address);

struct CheckedFiles {
    std::vector<std::string> _faults; // a sentence for each file that children couldn't see or hear
    TextMap<std::string> _versions;   // the files' versions, by names such as "ImagesLibrary/moon.png"
};

/// Checks all pictures and voices that these records use. Returns one result for each record, in the same order.
Answer<std::vector<CheckedFiles>> CheckFiles(std::vector<ToolsRecord> records, Extent extent,
                                             std::shared_ptr<StoredFiles> stored = std::make_shared<StoredFiles>());
/// An icon on a page should open an exercise when a child taps it. Returns a sentence for each icon that can't, because
/// no exercise has the id that the author has typed.
std::vector<std::string> FindDeadIcons(const ToolsRecord& record);
/// If an author's file has the same name as a file of the school's library, all exercises use the author's file. The
/// author may not know this. Returns a sentence for each such file, unless its name is already in `told`. Adds the
/// names to `told`, so that each file is reported only once.
std::vector<std::string> FindReplacing(const StoredFiles& stored, std::set<std::string>& told);
