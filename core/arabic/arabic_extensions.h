#pragma once
#include "engine/text/utf16.h"

/// Tashkeel are the small marks above and below letters. They stand for a vowel, a missing vowel or a doubled letter.
/// Each is a character of its own, which follows its letter. The app's fonts also use U+00C0 to U+00E1 for marks, each
/// of them placed for one kind of letter. U+00C4 is an exception: a tatweel, the stroke that stretches a word.
namespace ArabicExtensions {

bool IsTashkeel(char16_t c);
extern const std::u16string ALL_TASHKEELS;

// How the letter at this index is joined. The index may lie outside the text.
bool IsStandalone(int index, std::u16string_view text);              // no letter follows it in its word
bool IsConnectedWithLastLetter(int index, std::u16string_view text); // true if it does NOT join the letter before it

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

/// Puts doubling marks before their vowels, as some programs store them the other way round. Also gives Latin letters
/// and multiplication signs codes that aren't taken for marks. Call this before letters get their joined shapes.
void TidyMarks(std::u16string& text);

}
