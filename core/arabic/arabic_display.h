#pragma once
#include "engine/scene/values.h"
#include <string>

/// Prepares Arabic for the component Text, which draws characters from left to right and doesn't join letters. RtlFix()
/// joins the letters and puts them into the order in which they are drawn.
namespace ArabicDisplay {

/// Show the result only in the font that you pass, because there are two kinds of fonts. Most fonts have one glyph for
/// each mark. Fonts with "lesson" or "story" in their file names have positioned marks: they have several glyphs for
/// the same mark, and RtlFix() chooses the glyph that suits the letter.
std::string RtlFix(std::string_view text, Font font);
std::string RtlFix(std::string_view text, bool hasPositionedMarks);

bool IsRtl(std::string_view text);

}
