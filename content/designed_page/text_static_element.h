#pragma once
#include "content/designed_page/base_static_element.h"
#include "content/designed_page/fitted_text.h"
#include "engine/scene/needed.h"

/// A text of which every letter can have its own colour, size, style and lines. A tap reads it aloud.
class TextStaticElement final : public BaseStaticElement {
public:
    using TextRange = TextElementData::TextRange;
    struct UnitPlace {
        int row = 0, position = 0; // among the row's children, from the left
    };

    void Initialize(BaseElementData& record) override;
    /// At the present width, with the record's looks. An empty one changes nothing.
    void ApplyText(std::string_view text);
    void SetFontSize(float size) { fittedText->SetFontSize(size); } // of a text without runs
    void ApplyHorizontalTextAlignment(HorizontalTextAlignment alignment);
    void ApplyVerticalTextAlignment(VerticalTextAlignment alignment);
    void UpdateTextRange(const TextRange& range);
    void ApplyActionToRange(UnitPlace start, UnitPlace end, const Function<void(RtlText&)>& action); // as it is read

    static void ShowUnderline(RtlText& unit, int value);
    static void ShowStrikethrough(RtlText& unit, int value);
    static bool IsUnderlined(const RtlText& unit);
    static bool IsStruckThrough(const RtlText& unit);
    int StyleOf(const RtlText& unit); // as runs give it
    Colour DefaultColor() const;      // of the first unit

    const std::vector<Ref<FittedTextRow>>& Rows() const { return fittedText->instantiateTxtRows; }
    Event<> OnTextFittedAction;

private:
    const TextElementData& Own() const { return dynamic_cast<TextElementData&>(*data); }
    void SetDefaultFontSize();
    UnitPlace PlaceOf(int unitIndex) const; // of an unknown one: the left end of the first row
    void OnClick() { Speak(); }

    Needed<FittedText> fittedText;

    DESCRIBE(TextStaticElement, BaseStaticElement, fittedText, OnClick)
};
