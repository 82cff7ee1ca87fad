#pragma once
#include <optional>
#include <string>
#include <string_view>

// What an author typed into a field. Of numbers, if it is one; the digits of an Arabic keyboard count too.

std::optional<float> TypedNumber(std::string_view text);
std::optional<int> TypedWholeNumber(std::string_view text);
std::string TypedId(std::string_view text); // in capitals, without signs that nobody sees
