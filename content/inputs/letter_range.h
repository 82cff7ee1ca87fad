#pragma once
#include "engine/scene/describe.h"

/// A range of letters, counted from 0. There are two kinds:
/// - In reading order (the school's data), letters are counted from the right. _val1 is the range's last letter.
/// - On the screen (code that draws letters), they are counted from the left. _val1 is the letter after the range.
struct IntPair {
    int32_t _val0 = 0;
    int32_t _val1 = 0;

    /// Converts a range in reading order to a range on the screen. `length` is the number of letters in the whole text.
    IntPair InvertedPairForArabic(int32_t length) const;
    IntPair InvertedPairForArabic(std::string_view text) const;

    bool operator==(const IntPair&) const = default;
    DESCRIBE_RECORD(IntPair, _val0, _val1)
};

/// A text and a range of its letters: the letters that are hidden, or that are the answer.
struct TextIndexPair {
    std::string _textString;
    IntPair _startEndIndices;
    bool _isCorrect = false;
};
