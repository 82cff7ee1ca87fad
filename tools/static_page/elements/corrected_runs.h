#pragma once
#include "backend/metadata/tools_data.h"

class FittedTextRow;

/// Returns the runs of a text that an author has corrected. A run is a part of a text with its own look, such as
/// another colour. `text` has the old words and runs, and `corrected` has the new words. Unchanged letters keep their
/// look, and letters added to a red word are red, too. `measurer` is any row of the old text; it divides words into
/// letters.
std::vector<TextElementData::TextRange> RunsFor(std::string_view corrected, const TextElementData& text,
                                                const FittedTextRow& measurer);
