#pragma once
#include <string>
#include <string_view>

/// Returns the part of an address after the first ".com/". Use this only for addresses that contain ".com/": any other
/// address just loses its first four characters.
std::string GetPathWithoutUrl(std::string_view address);

/// Replaces codes such as "%20" by the characters that they stand for. A "+" stays a "+".
std::string PercentDecoded(std::string_view text);
