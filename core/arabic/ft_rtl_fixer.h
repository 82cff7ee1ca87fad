#pragma once
#include "engine/text/utf16.h"

/// The four shapes of a letter, and whether it joins the next letter (forward) and the one before it (backwards).
struct PosCharMap {
    char16_t _charRoot = 0;
    char16_t _charSingle = 0;
    char16_t _charStart = 0;
    char16_t _charMid = 0;
    char16_t _charEnd = 0;
    bool _connectsForward = false;
    bool _connectsBackwards = false;
};

/// How a letter is joined.
enum class CharacterStatus { Single, Beginning, Middle, End };

/// Gives every letter of a text the shape that joins it to its neighbours. The number of characters stays the same, so
/// that each letter can still be found by its index: a lam and an alef become one common shape and an invisible
/// character.
namespace FTRtlFixer {

/// The result is in reading order, like the text.
std::u16string Join(std::u16string_view text);

/// Joins letters like Join(), for a caller that reverses each line afterwards. Latin words and numbers are therefore
/// written backwards, and brackets are mirrored. After the caller has reversed the line, "1 2 3" is the same as before
/// if `enText` is true. Otherwise it has become "3 2 1".
std::u16string Fix(std::u16string_view text, bool enText);

/// Takes a letter in any of its shapes. An unknown character has only one shape and joins nothing.
PosCharMap FormsOf(char16_t letter);

}
