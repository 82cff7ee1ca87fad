#pragma once
#include "engine/core.h"
#include "ft_rtl_fixer.h"
#include <unordered_map>

/// Offsets that move an Arabic mark, such as a vowel sign, to its place on a character. They are for a font size of
/// 100, and the y axis points up.
struct OffsetVectors {
    Point _startOffset, _midOffset, _endOffset, _singleOffset; // one for each way in which the letter can be joined
    Point _selfOffset;                                         // moves the character itself if it is also a mark
    DESCRIBE_RECORD(OffsetVectors, _startOffset, _midOffset, _endOffset, _singleOffset, _selfOffset)
};
struct FontOffsetValues {
    char16_t _otherChar = 0; // a mark
    OffsetVectors _offsetVectors;
    DESCRIBE_RECORD(FontOffsetValues, _otherChar, _offsetVectors)
};
/// How far marks are moved when they are placed on the character `_thisChar`. This is usually a letter, but can also be
/// a mark that has another mark on it.
struct FontSet {
    std::string _charName; // sets without a name are ignored
    char16_t _thisChar = 0;
    OffsetVectors _defaultOffset;
    std::vector<FontOffsetValues> _offsetValues;
    DESCRIBE_RECORD(FontSet, _charName, _thisChar, _defaultOffset, _offsetValues)
};

/// Knows where a font's marks belong on each letter, and where a second mark belongs on a first one. Each font has a
/// file with these offsets in assets/FontOffsets/.
class FontOffsetProvider final : public Component {
public:
    static const FontOffsetProvider* Of(std::string_view fontName); // null for a font that places its marks itself

    void Load();
    Point GetOffset(char16_t otherLetter, char16_t thisTashkeel, CharacterStatus status) const;
    Point GetSelfOffset(char16_t thisTashkeel, char16_t nextTashkeel) const;

    std::vector<FontSet> _interCharOffsetList;

private:
    const OffsetVectors* VectorsOf(char16_t character, char16_t tashkeel) const;
    /// Each key combines a character and the mark on it. If the mark is 0, the entry is for all marks that have no
    /// entry of their own on this character.
    std::unordered_map<uint32_t, OffsetVectors> _charOffsetMap;

    DESCRIBE(FontOffsetProvider, Component, _interCharOffsetList, Load)
};
