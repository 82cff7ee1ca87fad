#pragma once
#include "engine/core.h"
#include <map>

namespace diacritics {

struct TaskheelDotsPair {
    float _topOffset = 0, _botOffset = 0; // from the middle of the letter; 0: the usual place
    DESCRIBE_RECORD(TaskheelDotsPair, _topOffset, _botOffset)
};

struct CharTopBot {
    int _unicodeCharValue = 0;
    TaskheelDotsPair _offsets;
    DESCRIBE_RECORD(CharTopBot, _unicodeCharValue, _offsets)
};

/// Tells where the circles above and below a letter belong: further away for tall and deep letters. A letter that loses
/// its tail inside a word has a second entry, for that shape.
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
