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
        int row = 0, position = 0; // among the row's children, from the left
    };

    void Initialize(BaseElementData& record) override;
    /// Lays the text out at the present width, in the record's style. An empty text changes nothing.
    void ApplyText(std::string_view text);
    void SetFontSize(float size) { fittedText->SetFontSize(size); } // for a text without ranges
    void ApplyHorizontalTextAlignment(HorizontalTextAlignment alignment);
    void ApplyVerticalTextAlignment(VerticalTextAlignment alignment);
    void UpdateTextRange(const TextRange& range);
    /// Calls `action` for each unit from `start` to `end`, in reading order and including both.
    void ApplyActionToRange(UnitPlace start, UnitPlace end, const Function<void(RtlText&)>& action);

    static void ShowUnderline(RtlText& unit, int value);
    static void ShowStrikethrough(RtlText& unit, int value);
    static bool IsUnderlined(const RtlText& unit);
    static bool IsStruckThrough(const RtlText& unit);
    int StyleOf(const RtlText& unit); // the fontStyle of the range that the unit belongs to
    Colour DefaultColor() const;      // of the first unit

    const std::vector<Ref<FittedTextRow>>& Rows() const { return fittedText->instantiateTxtRows; }
    Event<> OnTextFittedAction;

private:
    const TextElementData& Own() const { return dynamic_cast<TextElementData&>(*data); }
    void SetDefaultFontSize();
    UnitPlace PlaceOf(int unitIndex) const; // for an unknown index, the left end of the first row
    void OnClick() { Speak(); }

    Needed<FittedText> fittedText;

    DESCRIBE(TextStaticElement, BaseStaticElement, fittedText, OnClick)
};
