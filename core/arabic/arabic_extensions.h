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
bool IsStandalone(int index, std::u16string_view text); // true for the last letter of a word, even if it is joined
/// Returns true at the beginning of a word and directly after an alef. The name is misleading: in these places the
/// letter is NOT joined to the one before it.
bool IsConnectedWithLastLetter(int index, std::u16string_view text);

// Whether the letter is drawn so wide, high or low at this place in the text that its marks have to be moved.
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

/// Call this before letters get their joined shapes. It puts each doubling mark before its vowel, as some programs
/// store them the other way round. In the app's fonts, marks have the codes of some Latin letters and of the
/// multiplication sign. Where a text really contains these characters, they get other codes, so that they aren't drawn
/// as marks.
void TidyMarks(std::u16string& text);

}
