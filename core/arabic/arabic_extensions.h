#pragma once
#include "engine/text/utf16.h"

/// Tashkeel are the small marks over and under letters: vowels, doubling, their absence. Texts keep them as characters
/// of their own behind the letter. U+00C0 to U+00E1 are marks too: those that the app's fonts draw for one kind of
/// letter; U+00C4 among them is a tatweel.
namespace ArabicExtensions {

bool IsTashkeel(char16_t c);
extern const std::u16string ALL_TASHKEELS;

// Where a letter stands in its text. An index may lie outside.
bool IsStandalone(int index, std::u16string_view text);              // no letter follows it in its word
bool IsConnectedWithLastLetter(int index, std::u16string_view text); // yes: it begins a joined stretch

// Whether marks need other places: because the letter is drawn wide, high, or low there.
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

/// Makes a text fit for the shapers: doubling marks before their vowels (some programs store them the other way round),
/// and Latin letters and a multiplication sign that aren't taken for marks.
void TidyMarks(std::u16string& text);

}
