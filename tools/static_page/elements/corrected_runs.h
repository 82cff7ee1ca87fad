#pragma once
#include "backend/metadata/tools_data.h"

class FittedTextRow;

/// The runs of a text whose words have been corrected: each stays with its letters, wherever they are now. One that
/// covered whole words, or all of it, covers them as they are now. `measurer` tells the units.
std::vector<TextElementData::TextRange> RunsFor(std::string_view corrected, const TextElementData& text,
                                                const FittedTextRow& measurer);
