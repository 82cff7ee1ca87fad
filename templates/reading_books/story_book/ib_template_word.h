#pragma once
#include "core/arabic/rtl_text.h"
#include "engine/scene/needed.h"

struct LineAttributes;

namespace story_book {

/// One letter of a word, with its vowel marks. It lays out the whole word but draws only its own letter. So the letters
/// join, and the marks are in their places, exactly as if the word were drawn as a whole.
class IBTemplateCharacter final : public RtlText {
public:
    /// The letter and its marks are `count` characters of the word, beginning at index `from`. The word's characters
    /// are stored as they are shown, from left to right, so an Arabic word's last letter comes first.
    void Populate(size_t from, size_t count, Colour colour, Colour highlightColour);
    void SetEnableStatus(bool isLit);
    bool IsLit() const { return _isLit; }

private:
    TextLayout MakeLayout() const override;

    size_t _from = 0, _count = 0;
    Colour _colour, _highlightColour;
    bool _isLit = false;

    DESCRIBE(IBTemplateCharacter, RtlText)
};

/// A word on a page, as wide as its letters.
class IBTemplateWord final : public Component {
public:
    void Populate(std::string_view word, const LineAttributes& look, float fontSize);
    /// Returns the letters from left to right, so an Arabic word's last letter comes first.
    const std::vector<Ref<IBTemplateCharacter>>& GetTextList() const { return _childTextComponents; }
    void Pop(); // makes the word grow and shrink once, while it is spoken
    bool IsLit() const { return bool(_light); }

private:
    void OnLateFrame() override;
    Routine SwellAndShrink();

    Needed<IBTemplateCharacter> _textComponent; // hidden; the letters are its copies
    Ref<Object> _highlight;                     // hidden; while the word is spoken, _light is a copy of it
    Ref<Object> _light;
    Needed<Graphic> _underline;
    std::vector<Ref<IBTemplateCharacter>> _childTextComponents;
    Ref<Job> _popping;

    DESCRIBE(IBTemplateWord, Component, _textComponent, _highlight, _underline)
};

/// Sets the text's font size, and makes the text bold or italic if `look` says so.
void SetFontOf(Text& text, const LineAttributes& look, float fontSize);

}
