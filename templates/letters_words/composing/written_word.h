#pragma once
#include "content/inputs/letter_range.h"
#include <string>
#include <vector>

namespace composing {

/// Returns the letters of a word in reading order, each with its vowel marks. Lam-alef counts as two letters.
std::vector<std::string> LettersOf(std::string_view word);
bool JoinsNext(std::string_view letter);
bool JoinsPrevious(std::string_view letter);

/// Adds joining strokes to a letter: one before the letter if `toPrevious` is true, one after the letter if `toNext` is
/// true. Some letters, such as alef, are never joined to the next letter, and get no stroke there.
std::string Joined(std::string_view letter, bool toPrevious, bool toNext);
/// Adds the joining strokes to all parts of a word. The parts must be in reading order.
std::vector<std::string> Joined(const std::vector<std::string>& parts);
std::vector<std::string> JoinedLettersOf(std::string_view word);

/// Returns which glyphs (drawn letters) show the given letters of a word. `letters` is a range in reading order, and
/// the result is a range on the screen. IntPair explains these two kinds of ranges.
IntPair GlyphsOf(std::string_view word, IntPair letters);

}
