#pragma once
#include "engine/text/utf16.h"

/// Writes lines for fonts whose marks have positions: letters in their joined shapes, lam-alef as one, and for each
/// mark the code of the glyph that suits the letter under it. The result is in display order.
namespace ArabicFixer {

struct Options {
    bool showTashkeel = true;
    bool combineTashkeel = true; // a doubling mark and its vowel become one glyph
    bool useHinduNumbers = false;
};
std::u16string Fix(std::u16string_view text, const Options& options);
std::string Fix(std::string_view text, const Options& options);
/// A left-to-right line with Arabic in it: each run of words between two Latin ones is written by itself, without
/// marks.
std::u16string FixInsideLatin(std::u16string_view text);

/// For fonts without such codes: marks stay what they are, but for those on a lam before alef.
std::u16string FixPlain(std::u16string_view text, bool showTashkeel = true);

/// The same code for all shapes of a letter. Lam-alef stays one.
char16_t LetterOf(char16_t shape);

}

/// What happens to one line.
namespace ArabicFixerTool {

struct TashkeelLocation {
    char16_t tashkeel;
    int position; // cell in the line at which it is put back
};
std::u16string RemoveTashkeel(std::u16string_view line, std::vector<TashkeelLocation>& removed, bool combine = true);
std::u16string ReturnTashkeel(std::u16string_view letters, const std::vector<TashkeelLocation>& removed);

std::u16string FixLine(std::u16string_view line, const ArabicFixer::Options& options);

// For letters in their isolated shapes (U+FE80 and up).
bool IsLeadingLetter(std::u16string_view letters, size_t index);
bool IsFinishingLetter(std::u16string_view letters, size_t index);
bool IsMiddleLetter(std::u16string_view letters, size_t index);

}
