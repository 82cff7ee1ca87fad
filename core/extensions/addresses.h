#pragma once
#include <string>
#include <string_view>

/// Returns the part of an address after the first ".com/". If there is no ".com/", the function removes the first four
/// characters instead. This is intended.
std::string GetPathWithoutUrl(std::string_view address);

/// Replaces codes such as "%20" by the characters that they stand for. A "+" stays a "+".
std::string PercentDecoded(std::string_view text);
