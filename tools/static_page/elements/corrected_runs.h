#pragma once
#include "backend/metadata/tools_data.h"

class FittedTextRow;

/// Moves the runs of a text, its parts with a look of their own, to where they belong after its words were corrected.
/// Each run stays with its letters. A run that covered whole words, or the whole text, covers the corrected ones
/// completely. `measurer` divides a text into units, which are letters with their marks, or spaces.
std::vector<TextElementData::TextRange> RunsFor(std::string_view corrected, const TextElementData& text,
                                                const FittedTextRow& measurer);
