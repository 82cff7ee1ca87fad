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
/// Shapes the Arabic words in a line that is mainly Latin, and removes their marks. Latin words keep their places.
/// Several Arabic words in a row are put into reverse order, because they are read from the right.
std::u16string FixInsideLatin(std::u16string_view text);

/// Shapes a text for fonts with only one glyph for each mark. Lam and a following alef become one character, which can
/// have marks of both letters. To tell these apart, only the marks of the lam get other codes.
std::u16string FixPlain(std::u16string_view text, bool showTashkeel = true);

/// Returns the plain code of the letter that has this shape. For a lam-alef, it returns the isolated shape.
char16_t LetterOf(char16_t shape);

}

/// The steps that shape one line.
namespace ArabicFixerTool {

struct TashkeelLocation {
    char16_t tashkeel;
    int position; // the mark's index in the line that ReturnTashkeel() returns
};
std::u16string RemoveTashkeel(std::u16string_view line, std::vector<TashkeelLocation>& removed, bool combine = true);
std::u16string ReturnTashkeel(std::u16string_view letters, const std::vector<TashkeelLocation>& removed);

std::u16string FixLine(std::u16string_view line, const ArabicFixer::Options& options);

// These expect all letters in their isolated shapes (U+FE80 and up).
bool IsLeadingLetter(std::u16string_view letters, size_t index);
bool IsFinishingLetter(std::u16string_view letters, size_t index);
bool IsMiddleLetter(std::u16string_view letters, size_t index);

}
