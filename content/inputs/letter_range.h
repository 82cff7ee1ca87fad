#pragma once
#include "engine/scene/describe.h"

/// A range of letters, counted from 0. The school's data has ranges in reading order, from the right: _val0 is the
/// first letter, _val1 the last. Code that draws letters needs ranges on the screen, from the left: _val0 is the first
/// letter, _val1 the letter after the last.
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
