#include "templates/letters_words/diacritics/taskheel_template_offsets.h"

namespace diacritics {

COMPONENT(TaskheelTemplateOffsets);

void TaskheelTemplateOffsets::Load()
{
    for (const CharTopBot& letter : _allUnicodeMappingList)
        _unicodeMap[char16_t(letter._unicodeCharValue)] = letter._offsets;
}

const TaskheelDotsPair* TaskheelTemplateOffsets::operator[](char16_t letter) const
{
    const auto found = _unicodeMap.find(letter);
    return found == _unicodeMap.end() ? nullptr : &found->second;
}

Point TaskheelTemplateOffsets::PlacesOf(char16_t letter, char16_t shape, float elementHeight) const
{
    const TaskheelDotsPair* own = (*this)[shape] ? (*this)[shape] : (*this)[letter];
    return {own && own->_topOffset ? own->_topOffset : 0.25f * elementHeight,
            own && own->_botOffset ? own->_botOffset : -0.5f * elementHeight};
}

}
