#pragma once
#include "engine/scene/values.h"
#include <optional>

/// Reads a colour: "#" with 3, 4, 6 or 8 hexadecimal digits, or a name such as "orange". Returns nothing if the text is
/// no colour.
std::optional<engine::Colour> HtmlColour(std::string_view text);
