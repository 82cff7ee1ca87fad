#pragma once
#include <string>
#include <string_view>

/// What follows the first ".com/" of an address; without one, all but its first four characters.
std::string GetPathWithoutUrl(std::string_view address);

/// For a part of a path or a value of a query.
std::string PercentEncoded(std::string_view text);
std::string PercentDecoded(std::string_view text);
