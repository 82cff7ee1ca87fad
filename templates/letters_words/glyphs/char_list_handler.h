#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/scene/values.h"

class CharListSelectionBehaviour;
class RtlText;

/// One glyph of a word, with its marks.
class CharListReflector final : public Component {
public:
    void ReflectText(const RtlText& source, std::string_view glyph); // takes font, size and colour from `source`
    void ShowCharacter(bool visible);                                // a hidden glyph keeps its place
    void ShowOverlay(bool shown);
    RtlText& Text() const;

private:
    Colour _hiddenColor;
    Colour _visibleColor{0, 0, 0, 1};
    Ref<Object> _selectionOverlay; // may be null

    DESCRIBE(CharListReflector, Component, _hiddenColor, _selectionOverlay)
};

/// A word as a row of glyphs that can each have a colour of their own. Its object lays them out from the left, so the
/// word's last letter is glyph 0.
class CharListHandler final : public Component {
public:
    void UpdateText(std::string_view text, bool alignGeometry);
    Maybe<CharListSelectionBehaviour> GetSelectionBehaviour() const;

    std::vector<std::u16string> _charIndexList; // the characters of each glyph, as they are drawn
    std::vector<Ref<CharListReflector>> charListReflectors;

private:
    void SpawnCharList(bool alignGeometry);

    Needed<RtlText> _text;             // the whole word; hidden
    Needed<CharListReflector> _prefab; // hidden
    std::vector<Colour> colorsList;    // if empty, all glyphs have the word's colour

    DESCRIBE(CharListHandler, Component, _text, _prefab, colorsList)
};
