#pragma once
#include "engine/scene/describe.h"

/// Places in a text, counted from 0.
struct IntPair {
    int32_t _val0 = 0;
    int32_t _val1 = 0;

    /// Converts letters in reading order, including both ends, to places on the screen from the left, excluding the
    /// end.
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
