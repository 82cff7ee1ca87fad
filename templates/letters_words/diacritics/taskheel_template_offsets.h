#pragma once
#include "engine/core.h"
#include <map>

namespace diacritics {

struct TaskheelDotsPair {
    float _topOffset = 0, _botOffset = 0; // distances from the letter's middle; 0: the usual distance
    DESCRIBE_RECORD(TaskheelDotsPair, _topOffset, _botOffset)
};

struct CharTopBot {
    int _unicodeCharValue = 0;
    TaskheelDotsPair _offsets;
    DESCRIBE_RECORD(CharTopBot, _unicodeCharValue, _offsets)
};

/// Lists how far the circles for vowel marks are above and below each letter. High letters and letters with a long tail
/// need more room. A single shape of a letter can have its own entry: some letters have a tail only at the end of a
/// word.
class TaskheelTemplateOffsets final : public Component {
public:
    void Load();
    const TaskheelDotsPair* operator[](char16_t letter) const;
    /// Returns two y positions, not a point: _x is for the upper circle, and _y for the lower circle. Both are measured
    /// from the middle of the letter's object.
    Point PlacesOf(char16_t letter, char16_t shape, float elementHeight) const;

private:
    std::vector<CharTopBot> _allUnicodeMappingList;
    std::map<char16_t, TaskheelDotsPair> _unicodeMap;

    DESCRIBE(TaskheelTemplateOffsets, Component, _allUnicodeMappingList)
};

}
