#pragma once
#include "backend/metadata/tools_data.h"

class FittedTextRow;

/// Returns the runs of `text` after an author has changed its words to `corrected`. A run is a part of a text with its
/// own look, such as another colour. Letters that are still there keep their look, and letters added to a red word are
/// red, too. `measurer` divides a text into units: letters with their marks, and spaces.
std::vector<TextElementData::TextRange> RunsFor(std::string_view corrected, const TextElementData& text,
                                                const FittedTextRow& measurer);
