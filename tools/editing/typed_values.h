#pragma once
#include <optional>
#include <string>
#include <string_view>

// These functions read what an author has typed. TypedNumber() and TypedWholeNumber() also understand the digits of
// Arabic keyboards. Both return nothing if the text isn't a number.

std::optional<float> TypedNumber(std::string_view text);
std::optional<int> TypedWholeNumber(std::string_view text);
std::string TypedId(std::string_view text); // the text in capitals, without invisible characters
