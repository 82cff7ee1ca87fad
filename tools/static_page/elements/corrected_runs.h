#pragma once
#include "backend/metadata/tools_data.h"

class FittedTextRow;

/// A run is a part of a text with its own look, such as another colour. Call this when an author has changed the words
/// of `text` to `corrected`. Returns the runs of `text`, with their places in `corrected`. Each run stays with its
/// letters. A run of whole words still covers whole words, and a run of the whole text still covers the whole text.
/// `measurer` divides a text into units: letters with their marks, and spaces.
std::vector<TextElementData::TextRange> RunsFor(std::string_view corrected, const TextElementData& text,
                                                const FittedTextRow& measurer);
