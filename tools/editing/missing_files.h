#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"

// Asks the school for a picture or voice that an author has just named, and tells if children couldn't see or hear it:
// else they would be the first to notice. Without a name or the network it says nothing.
void TellIfNoPicture(const std::string& address);
void TellIfNoVoice(const std::string& address);

/// All of a file takes time, but only that shows whether it is broken.
enum class Extent : bool { Whole, Start };

/// The same for all that a record names, and for what its icons open. A sentence for each; none if no child misses
/// anything.
Answer<std::vector<std::string>> FindMissing(ToolsRecord record, Extent extent);
