#pragma once
#include "backend/metadata/tools_data.h"

class FittedTextRow;

/// Call this when an author has changed the words of `text` to `corrected`. Returns the runs of the new words. A run is
/// a part of a text with its own look, such as another colour. Each run stays with its letters. If a run covered whole
/// words, or the whole text, it still does. `measurer` divides a text into units: letters with their marks, and spaces.
std::vector<TextElementData::TextRange> RunsFor(std::string_view corrected, const TextElementData& text,
                                                const FittedTextRow& measurer);
