#pragma once
#include "engine/text/utf16.h"

/// The four shapes of a letter, and whether it joins its neighbours in reading order.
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

/// Gives every letter of a text the shape that its neighbours call for. One character stays one character: a lam and an
/// alef become their common shape and an invisible companion, so that each letter can still be found by its index.
namespace FTRtlFixer {

/// The result is in reading order, like the text.
std::u16string Join(std::u16string_view text);

/// Joins letters like Join(), and prepares the text for being reversed line by line: Latin words and numbers run
/// backwards, brackets are mirrored. With `enText`, a phrase of several Latin words counts as one word.
std::u16string Fix(std::u16string_view text, bool enText);

/// All shapes of a letter, which may be given in any of them. An unknown character joins nothing.
PosCharMap FormsOf(char16_t letter);

}
