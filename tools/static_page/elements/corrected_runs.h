#pragma once
#include "backend/metadata/tools_data.h"

class FittedTextRow;

/// An author has corrected the words of a text. This returns the places of its runs in the corrected text; a run is a
/// part with a look of its own. Each run stays with its letters. If it covered whole words, or the whole text, it also
/// covers the corrected ones completely. `measurer` divides a text into units: letters with their marks, and spaces.
std::vector<TextElementData::TextRange> RunsFor(std::string_view corrected, const TextElementData& text,
                                                const FittedTextRow& measurer);
