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

/// Tells how far the circles are above and below each letter. High letters and letters with a long tail need more room.
/// Some letters have a tail only at the end of a word. Their shapes without a tail have entries of their own.
class TaskheelTemplateOffsets final : public Component {
public:
    void Load();
    const TaskheelDotsPair* operator[](char16_t letter) const;
    /// Returns the heights of the upper and the lower circle, relative to the middle of the object that shows the
    /// letter.
    Point PlacesOf(char16_t letter, char16_t shape, float elementHeight) const;

private:
    std::vector<CharTopBot> _allUnicodeMappingList;
    std::map<char16_t, TaskheelDotsPair> _unicodeMap;

    DESCRIBE(TaskheelTemplateOffsets, Component, _allUnicodeMappingList)
};

}
