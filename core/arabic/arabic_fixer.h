#pragma once
#include "engine/text/utf16.h"

/// Shapes lines for fonts that have several glyphs for each mark. Letters get their joined shapes, lam-alef becomes one
/// character, and each mark gets the code of the glyph that suits the letter under it. The result is ordered from left
/// to right, as it is drawn.
namespace ArabicFixer {

struct Options {
    bool showTashkeel = true;
    bool combineTashkeel = true; // a doubling mark and its vowel become one glyph
    bool useHinduNumbers = false;
};
std::u16string Fix(std::u16string_view text, const Options& options);
std::string Fix(std::string_view text, const Options& options);
/// For a left-to-right line with Arabic in it: shapes each run of words between two Latin ones by itself, without
/// marks.
std::u16string FixInsideLatin(std::u16string_view text);

/// For fonts with one glyph for each mark: marks keep their codes, except for those on a lam before an alef.
std::u16string FixPlain(std::u16string_view text, bool showTashkeel = true);

/// The plain code of a letter, from any of its shapes. Lam-alef gives its isolated shape.
char16_t LetterOf(char16_t shape);

}

/// The steps that shape one line.
namespace ArabicFixerTool {

struct TashkeelLocation {
    char16_t tashkeel;
    int position; // index in the shaped line at which it is put back
};
std::u16string RemoveTashkeel(std::u16string_view line, std::vector<TashkeelLocation>& removed, bool combine = true);
std::u16string ReturnTashkeel(std::u16string_view letters, const std::vector<TashkeelLocation>& removed);

std::u16string FixLine(std::u16string_view line, const ArabicFixer::Options& options);

// For letters in their isolated shapes (U+FE80 and up).
bool IsLeadingLetter(std::u16string_view letters, size_t index);
bool IsFinishingLetter(std::u16string_view letters, size_t index);
bool IsMiddleLetter(std::u16string_view letters, size_t index);

}
