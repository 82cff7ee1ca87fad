#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/scene/values.h"

class CharListSelectionBehaviour;
class RtlText;

/// One glyph (a drawn letter) of a word, with its vowel marks.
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

/// Shows a word as a row of single glyphs (drawn letters). Each glyph can have its own colour. The glyphs are counted
/// from the left, so glyph 0 is the word's last letter.
class CharListHandler final : public Component {
public:
    void UpdateText(std::string_view text, bool alignGeometry);
    Maybe<CharListSelectionBehaviour> GetSelectionBehaviour() const;

    /// The text of each glyph: first the vowel marks, then the letter in the shape that it has in this word.
    std::vector<std::u16string> _charIndexList;
    std::vector<Ref<CharListReflector>> charListReflectors;

private:
    void SpawnCharList(bool alignGeometry);

    Needed<RtlText> _text;             // the whole word; hidden
    Needed<CharListReflector> _prefab; // hidden; each glyph is a copy of it
    std::vector<Colour> colorsList;    // if empty, all glyphs have the word's colour

    DESCRIBE(CharListHandler, Component, _text, _prefab, colorsList)
};
