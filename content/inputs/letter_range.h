#pragma once
#include "engine/scene/describe.h"

/// A range of letters from _val0 to _val1, counted from 0. There are two ways to write a range:
/// - In reading order, as in the school's data: letters are counted from the right, and the range includes _val1.
/// - On the screen, as in code that draws letters: letters are counted from the left, and the range ends before _val1.
struct IntPair {
    int32_t _val0 = 0;
    int32_t _val1 = 0;

    /// Converts a range in reading order to a range on the screen. `length` is the number of letters in the whole text.
    IntPair InvertedPairForArabic(int32_t length) const;
    IntPair InvertedPairForArabic(std::string_view text) const;

    bool operator==(const IntPair&) const = default;
    DESCRIBE_RECORD(IntPair, _val0, _val1)
};

/// A text that an author has typed, and the letters that the author has selected in it, as a range on the screen.
struct TextIndexPair {
    std::string _textString;
    IntPair _startEndIndices;
    bool _isCorrect = false;
};
