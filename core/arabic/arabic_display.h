#pragma once
#include "engine/scene/values.h"
#include <string>

/// Texts for ordinary text elements, which draw what they get from left to right.
namespace ArabicDisplay {

/// Fonts named "lesson…" or "story…" have glyphs for marks with positions.
std::string RtlFix(std::string_view text, Font font);
std::string RtlFix(std::string_view text, bool hasPositionedMarks);

bool IsRtl(std::string_view text);

}
