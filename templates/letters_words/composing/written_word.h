#pragma once
#include "content/inputs/letter_range.h"
#include <string>
#include <vector>

namespace composing {

/// Returns the letters of a word in reading order, each with its vowel marks. Lam-alef counts as two letters.
std::vector<std::string> LettersOf(std::string_view word);
bool JoinsNext(std::string_view letter);
bool JoinsPrevious(std::string_view letter);

/// Adds the strokes that join a letter to the previous and to the next letter. Leaves out a stroke if this letter can't
/// be joined on that side.
std::string Joined(std::string_view letter, bool toPrevious, bool toNext);
std::vector<std::string> Joined(const std::vector<std::string>& parts); // all parts of a word, in reading order
std::vector<std::string> JoinedLettersOf(std::string_view word);

/// Finds the glyphs (drawn letters) that show a part of a word. `letters` has the indices of the part's first and last
/// letter, in reading order. The result has the index of the first glyph and the index after the last one. Glyphs are
/// counted from the left.
IntPair GlyphsOf(std::string_view word, IntPair letters);

}
