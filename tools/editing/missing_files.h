#pragma once
#include <string>

/// Asks the school for a picture or voice that an author has just named, and tells if it isn't there: else a child
/// would be the first to notice. Without a name or the network it says nothing.
void TellIfMissing(const std::string& name, const std::string& address);
