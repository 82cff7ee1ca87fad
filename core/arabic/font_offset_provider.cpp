#include "font_offset_provider.h"
#include "arabic_extensions.h"
#include "engine/scene/data.h"
#include <filesystem>
#include <map>

using ArabicExtensions::IsTashkeel;

COMPONENT(FontOffsetProvider);

static uint32_t Key(char16_t character, char16_t tashkeel) { return uint32_t(character) << 16 | tashkeel; }

const FontOffsetProvider* FontOffsetProvider::Of(std::string_view fontName)
{
    static std::map<std::string, Ref<FontOffsetProvider>, std::less<>> loaded;
    if (const auto known = loaded.find(fontName); known != loaded.end() && known->second)
        return known->second.Get();
    const std::string name = "FontOffsets/" + std::string(fontName);
    if (!std::filesystem::exists(AssetPath(name + ".json")))
        return nullptr;
    const Object* packed = Packed(name);
    FontOffsetProvider* provider = packed ? packed->Get<FontOffsetProvider>() : nullptr;
    if (provider)
        provider->Load();
    loaded.insert_or_assign(std::string(fontName), provider);
    return provider;
}

void FontOffsetProvider::Load()
{
    _charOffsetMap.clear();
    for (const FontSet& set : _interCharOffsetList) {
        if (set._charName.empty())
            continue;
        std::erase_if(_charOffsetMap, [&](const auto& entry) { return entry.first >> 16 == set._thisChar; });
        _charOffsetMap[Key(set._thisChar, 0)] = set._defaultOffset;
        for (const FontOffsetValues& values : set._offsetValues)
            _charOffsetMap[Key(set._thisChar, values._otherChar)] = values._offsetVectors;
    }
}

const OffsetVectors* FontOffsetProvider::VectorsOf(char16_t character, char16_t tashkeel) const
{
    auto found = _charOffsetMap.find(Key(character, tashkeel));
    if (found == _charOffsetMap.end())
        found = _charOffsetMap.find(Key(character, 0));
    return found == _charOffsetMap.end() ? nullptr : &found->second;
}

Point FontOffsetProvider::GetOffset(char16_t otherLetter, char16_t thisTashkeel, CharacterStatus status) const
{
    const PosCharMap forms = FTRtlFixer::FormsOf(otherLetter);
    const bool stacks = status == CharacterStatus::Single && IsTashkeel(otherLetter) && IsTashkeel(thisTashkeel);
    const OffsetVectors* vectors = VectorsOf(stacks ? otherLetter : forms._charRoot, thisTashkeel);
    if (!vectors)
        return {};
    switch (status) {
    case CharacterStatus::Beginning: return vectors->_startOffset;
    case CharacterStatus::Middle: return vectors->_midOffset;
    case CharacterStatus::End: return vectors->_endOffset;
    case CharacterStatus::Single: break;
    }
    if (stacks)
        return vectors->_singleOffset;
    // The letter stands alone, but may be shown in one of its joined shapes on purpose.
    if (otherLetter == forms._charEnd)
        return vectors->_endOffset;
    if (otherLetter == forms._charStart)
        return vectors->_startOffset;
    return otherLetter == forms._charMid ? vectors->_midOffset : vectors->_singleOffset;
}

Point FontOffsetProvider::GetSelfOffset(char16_t thisTashkeel, char16_t nextTashkeel) const
{
    const OffsetVectors* vectors = VectorsOf(thisTashkeel, nextTashkeel);
    return vectors ? vectors->_selfOffset : Point{};
}
