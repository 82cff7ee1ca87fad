#pragma once
#include <string>
#include <string_view>

/// What follows the first ".com/" of an address. If it contains none, all but its first four characters.
std::string GetPathWithoutUrl(std::string_view address);

/// "%20" becomes a blank; "+" stays.
std::string PercentDecoded(std::string_view text);
