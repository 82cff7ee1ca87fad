#pragma once
#include "content/inputs/letter_range.h"
#include <string>
#include <vector>

namespace composing {

/// The letters of a word in reading order, each with its marks. Lam-alef is two letters.
std::vector<std::string> LettersOf(std::string_view word);
bool JoinsNext(std::string_view letter);
bool JoinsPrevious(std::string_view letter);

/// Returns a letter with the strokes that join it to its neighbours, if this letter can be joined on that side.
std::string Joined(std::string_view letter, bool toPrevious, bool toNext);
std::vector<std::string> Joined(const std::vector<std::string>& parts); // all parts of a word, in reading order
std::vector<std::string> JoinedLettersOf(std::string_view word);

/// Converts a range of letters to a range of glyphs. Letters are counted in reading order, and the range includes its
/// last letter; glyphs are counted from the left, and the end is excluded.
IntPair GlyphsOf(std::string_view word, IntPair letters);

}
