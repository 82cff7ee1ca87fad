#pragma once
#include "engine/scene/values.h"
#include <string>

/// Prepares Arabic for ordinary text elements. These draw a text's characters from left to right, exactly as they are,
/// so this joins the letters and puts them into the order in which they are drawn.
namespace ArabicDisplay {

/// The result is for this font only. Fonts with "lesson" or "story" in their names have positioned marks: several
/// glyphs for each mark, each placed for another kind of letter.
std::string RtlFix(std::string_view text, Font font);
std::string RtlFix(std::string_view text, bool hasPositionedMarks);

bool IsRtl(std::string_view text);

}
