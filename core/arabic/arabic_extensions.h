#pragma once
#include "engine/text/utf16.h"

/// Tashkeel are the small marks above and below letters. They stand for a vowel, a missing vowel or a doubled letter.
/// Each mark is a character of its own and follows its letter.
/// The app's fonts have additional glyphs for the marks, to suit high, low and wide letters. Their codes are U+00C0 to
/// U+00E1, except for U+00C4: this is a tatweel, the stroke that stretches a word.
namespace ArabicExtensions {

bool IsTashkeel(char16_t c);
extern const std::u16string ALL_TASHKEELS;

// How the letter at this index is joined. The index may lie outside the text.

/// Returns true at the end of a word: before a space, a full stop, an Arabic question mark or the end of the text.
/// Despite the function's name, the letter can be joined to the one before it.
bool IsStandalone(int index, std::u16string_view text);
/// Returns true at the beginning of a word and directly after an alef. The name is misleading: in these places the
/// letter is NOT joined to the one before it.
bool IsConnectedWithLastLetter(int index, std::u16string_view text);

// These return true if the letter is wide, high or low at this place in the text. Its marks then need special glyphs.
bool IsWide(char16_t letter, int index, std::u16string_view text);
bool IsTallAbove(char16_t letter, int index, std::u16string_view text);
bool IsLowBelow(char16_t letter, int index, std::u16string_view text);

bool IsAlefWithLaamType(char16_t c);
bool IsFattah(char16_t c);
bool IsSukoon(char16_t c);
bool IsDamma(char16_t c);
bool IsShadda(char16_t c);
bool IsQasra(char16_t c);
bool IsTanweenDamma(char16_t c);

/// Call this before you join the letters of a text:
/// - It puts each doubling mark before its vowel.
/// - The app's fonts draw "×", "Ç" and some other characters as Arabic marks. In calculations and Latin words that
///   would be wrong, so there the function gives these characters other codes.
void TidyMarks(std::u16string& text);

}
