#pragma once
#include "content/designed_page/base_static_element.h"
#include "content/designed_page/fitted_text.h"
#include "engine/scene/needed.h"

/// A text whose letters can each have their own colour, size and style, and be underlined or struck through. A tap
/// reads the text aloud. A unit is a letter with its marks, or a space.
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
    /// Sets the size of the letters from the next ApplyText() on. Has no effect if the record's first TextRange names a
    /// size.
    void SetFontSize(float size) { fittedText->SetFontSize(size); }
    void ApplyHorizontalTextAlignment(HorizontalTextAlignment alignment);
    void ApplyVerticalTextAlignment(VerticalTextAlignment alignment);
    void UpdateTextRange(const TextRange& range);
    /// Calls `action` for `start`, `end` and all units between them. In reading order, `start` is the first of them.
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
