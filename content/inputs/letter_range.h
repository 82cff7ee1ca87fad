#pragma once
#include "engine/scene/describe.h"

/// A range of letters, counted from 0. _val0 is the first letter. _val1 is the last one or, in a range on the screen,
/// the one after the last.
struct IntPair {
    int32_t _val0 = 0;
    int32_t _val1 = 0;

    /// Converts a range in reading order to a range on the screen, where letters are counted from the left. `length` is
    /// the number of letters in the whole text.
    IntPair InvertedPairForArabic(int32_t length) const;
    IntPair InvertedPairForArabic(std::string_view text) const;

    bool operator==(const IntPair&) const = default;
    DESCRIBE_RECORD(IntPair, _val0, _val1)
};

/// A text of which a part is hidden, or is the answer.
struct TextIndexPair {
    std::string _textString;
    IntPair _startEndIndices;
    bool _isCorrect = false;
};
