#pragma once
#include <optional>
#include <string>
#include <string_view>

// These read what an author has typed. The result is empty if the text isn't a number. Arabic digits are understood,
// too.

std::optional<float> TypedNumber(std::string_view text);
std::optional<int> TypedWholeNumber(std::string_view text);
std::string TypedId(std::string_view text); // in capitals, without invisible characters
