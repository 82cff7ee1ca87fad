#pragma once
#include <string>
#include <string_view>

/// Returns what follows the first ".com/" of an address. If there is no ".com/", returns the address without its first
/// four characters.
std::string GetPathWithoutUrl(std::string_view address);

/// "%20" becomes a blank; "+" stays.
std::string PercentDecoded(std::string_view text);
