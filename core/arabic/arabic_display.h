#pragma once
#include "engine/scene/values.h"
#include <string>

/// Prepares texts for ordinary text elements, which draw the characters from left to right as they get them.
namespace ArabicDisplay {

/// The result depends on the font: one with "lesson" or "story" in its name has several glyphs for each mark, placed
/// for different letters.
std::string RtlFix(std::string_view text, Font font);
std::string RtlFix(std::string_view text, bool hasPositionedMarks);

bool IsRtl(std::string_view text);

}
