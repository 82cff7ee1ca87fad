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

/// Gives every letter of a text the shape that its neighbours call for. One character stays one character: lam with
/// alef becomes their common shape and an invisible companion, so that whoever looks for the letter's place finds it.
namespace FTRtlFixer {

/// In reading order, as it was.
std::u16string Join(std::u16string_view text);

/// The same, prepared for being reversed line by line: Latin words and numbers run backwards, brackets are turned.
/// With `enText`, a phrase of several Latin words counts as one.
std::u16string Fix(std::u16string_view text, bool enText);

/// Also for joined shapes. What isn't known joins nothing.
PosCharMap FormsOf(char16_t letter);

}
