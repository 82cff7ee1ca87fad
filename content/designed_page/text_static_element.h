#pragma once
#include "content/designed_page/base_static_element.h"
#include "content/designed_page/fitted_text.h"
#include "engine/scene/needed.h"

/// A text in which each letter can have its own colour, size and style, and can be underlined or struck through. A tap
/// plays the text's recording, if there is one.
/// The functions below call a letter with its marks a "unit". A space is a unit, too.
class TextStaticElement final : public BaseStaticElement {
public:
    using TextRange = TextElementData::TextRange;
    struct UnitPlace {
        int row = 0, position = 0; // `position` is the unit's place in its row, counted from the left
    };

    void Initialize(BaseElementData& record) override;
    /// Shows `text` in the record's style, in rows that fit the element's present width. If `text` is empty, nothing
    /// changes.
    void ApplyText(std::string_view text);
    /// Sets the size that the next ApplyText() gives to the letters. If the record's first TextRange has a font size,
    /// ApplyText() uses that size instead.
    void SetFontSize(float size) { fittedText->SetFontSize(size); }
    void ApplyHorizontalTextAlignment(HorizontalTextAlignment alignment);
    void ApplyVerticalTextAlignment(VerticalTextAlignment alignment);
    void UpdateTextRange(const TextRange& range);
    /// Calls `action` for `start`, `end` and all units between them. As Arabic is read from right to left, `start` has
    /// to be in an earlier row than `end`, or farther right in the same row.
    void ApplyActionToRange(UnitPlace start, UnitPlace end, const Function<void(RtlText&)>& action);

    static void ShowUnderline(RtlText& unit, int value);
    static void ShowStrikethrough(RtlText& unit, int value);
    static bool IsUnderlined(const RtlText& unit);
    static bool IsStruckThrough(const RtlText& unit);
    int StyleOf(const RtlText& unit); // the fontStyle of the range that the unit belongs to
    Colour DefaultColor() const;      // the colour of the first unit

    const std::vector<Ref<FittedTextRow>>& Rows() const { return fittedText->instantiateTxtRows; }
    Event<> OnTextFittedAction;

private:
    const TextElementData& Own() const { return dynamic_cast<TextElementData&>(*data); }
    void SetDefaultFontSize();
    UnitPlace PlaceOf(int unitIndex) const; // returns the left end of the first row if there is no such unit
    void OnClick() { Speak(); }

    Needed<FittedText> fittedText;

    DESCRIBE(TextStaticElement, BaseStaticElement, fittedText, OnClick)
};
