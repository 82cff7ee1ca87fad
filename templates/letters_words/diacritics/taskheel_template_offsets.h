#pragma once
#include "engine/core.h"
#include <map>

namespace diacritics {

struct TaskheelDotsPair {
    float _topOffset = 0, _botOffset = 0; // 0: as for most letters
    DESCRIBE_RECORD(TaskheelDotsPair, _topOffset, _botOffset)
};

struct CharTopBot {
    int _unicodeCharValue = 0;
    TaskheelDotsPair _offsets;
    DESCRIBE_RECORD(CharTopBot, _unicodeCharValue, _offsets)
};

/// Tall and deep letters have their marks further away. A shape without its letter's tail has an entry of its own.
class TaskheelTemplateOffsets final : public Component {
public:
    void Load();
    const TaskheelDotsPair* operator[](char16_t letter) const;
    /// Heights of the upper and the lower circle, relative to the middle of a letter's element.
    Point PlacesOf(char16_t letter, char16_t shape, float elementHeight) const;

private:
    std::vector<CharTopBot> _allUnicodeMappingList;
    std::map<char16_t, TaskheelDotsPair> _unicodeMap;

    DESCRIBE(TaskheelTemplateOffsets, Component, _allUnicodeMappingList)
};

}
