#pragma once
#include <optional>
#include <string_view>

// What an author typed into a field, if it is such a number. The digits of an Arabic keyboard count too.

std::optional<float> TypedNumber(std::string_view text);
std::optional<int> TypedWholeNumber(std::string_view text);
