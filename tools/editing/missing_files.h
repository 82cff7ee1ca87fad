#pragma once
#include "backend/metadata/tools_data.h"
#include "engine/core.h"

/// Asks the school for a picture or voice that an author has just named, and tells if it isn't there: else a child
/// would be the first to notice. Without a name or the network it says nothing.
void TellIfMissing(const std::string& name, const std::string& address);

/// The same for all that a record names, and for what its icons open. A sentence for each; none if no child misses
/// anything.
Answer<std::vector<std::string>> FindMissing(ToolsRecord record);
