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

/// Gives every letter of a text the shape that joins it to its neighbours. A lam and an alef become one common shape
/// and an invisible character, so that the letters after them keep their indexes. Only the name of God can get longer:
/// marks that it lacks are added.
namespace FTRtlFixer {

/// The result is in reading order, like the text.
std::u16string Join(std::u16string_view text);

/// Joins letters like Join(), but for code that reverses each line afterwards. Numbers and Latin words are written
/// backwards, so that they are readable after the reversal. If `enText` is true, several numbers in a row also keep
/// their order: "1 2 3" doesn't become "3 2 1".
std::u16string Fix(std::u16string_view text, bool enText);

/// Takes a letter in any of its shapes. An unknown character has only one shape and joins nothing.
PosCharMap FormsOf(char16_t letter);

}
