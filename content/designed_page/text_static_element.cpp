#include "content/designed_page/text_static_element.h"
#include "content/themes/html_colour.h"
#include "core/arabic/rtl_text.h"
#include "engine/ui/groups.h"

COMPONENT(TextStaticElement);

void TextStaticElement::Initialize(BaseElementData& record)
{
    BaseStaticElement::Initialize(record);
    Get<Graphic>()->_takesTouches = !Own().audioName.empty(); // a silent one lets touches through
    ApplyVerticalTextAlignment(Own().verticalTextAlignment);
    ApplyText(Own().text);
    OnInitialized.Raise(this);
}

void TextStaticElement::SetDefaultFontSize()
{
    if (!Own().txtRanges.empty() && Own().txtRanges.front().fontSize > 0)
        fittedText->SetFontSize(float(Own().txtRanges.front().fontSize));
}

void TextStaticElement::ApplyText(std::string_view text)
{
    if (text.empty())
        return;
    SetDefaultFontSize();
    fittedText->Populate(text, Owner().Size()._x);
    OnTextFittedAction.Raise();
    ApplyHorizontalTextAlignment(Own().horizontalTextAlignment);
    for (const TextRange& range : Own().txtRanges)
        UpdateTextRange(range);
}

void TextStaticElement::ApplyHorizontalTextAlignment(HorizontalTextAlignment alignment)
{
    const ChildAlign align = alignment == HorizontalTextAlignment::LEFT     ? ChildAlign::MiddleLeft
                             : alignment == HorizontalTextAlignment::CENTER ? ChildAlign::Middle
                                                                            : ChildAlign::MiddleRight;
    for (const Ref<FittedTextRow>& row : Rows())
        row->Get<Row>()->SetAlign(align);
}

void TextStaticElement::ApplyVerticalTextAlignment(VerticalTextAlignment alignment)
{
    fittedText->Get<Column>()->SetAlign(alignment == VerticalTextAlignment::BOTTOM   ? ChildAlign::LowerRight
                                        : alignment == VerticalTextAlignment::CENTER ? ChildAlign::MiddleRight
                                                                                     : ChildAlign::UpperRight);
}

// ---- looks of single letters ----

TextStaticElement::UnitPlace TextStaticElement::PlaceOf(int unitIndex) const
{
    auto index = size_t(unitIndex);
    for (size_t row = 0; row < Rows().size(); ++row) {
        const std::vector<Ref<RtlText>>& units = Rows()[row]->TxtsList;
        if (index < units.size())
            return {int(row), units[index]->Owner().Index()};
        index -= units.size();
    }
    return {};
}

void TextStaticElement::ApplyActionToRange(UnitPlace start, UnitPlace end, const Function<void(RtlText&)>& action)
{
    for (int row = start.row; row <= end.row && row < int(Rows().size()); ++row)
        for (const Ref<RtlText>& unit : Rows()[size_t(row)]->TxtsList) {
            const int position = unit->Owner().Index();
            if ((row > start.row || position <= start.position) && (row < end.row || position >= end.position))
                action(*unit);
        }
}

void TextStaticElement::UpdateTextRange(const TextRange& range)
{
    constexpr int Bold = 1, Italic = 2;
    const std::optional<Colour> colour = HtmlColour(range.hexColor.value_or(""));
    ApplyActionToRange(PlaceOf(range.startIndex), PlaceOf(range.endIndex), [&](RtlText& unit) {
        if (colour)
            // The two child objects are the lines that underline the letter and strike it through.
            for (Object* part : {&unit.Owner(), &unit.Owner().Child(0), &unit.Owner().Child(1)})
                part->Get<Graphic>()->SetTint(*colour);
        if (range.fontSize > 0)
            unit.SetSize(float(range.fontSize));
        if (range.fontStyle > 0) {
            unit.SetBold(range.fontStyle & Bold);
            unit.SetItalic(range.fontStyle & Italic);
        }
        if (range.underline >= 0)
            ShowUnderline(unit, range.underline);
        if (range.strickthrough >= 0)
            ShowStrikethrough(unit, range.strickthrough);
    });
}

static void ShowBar(RtlText& unit, int child, int value)
{
    Object& bar = unit.Owner().Child(child);
    bar.SetShown(value == 1);
    bar.Get<Graphic>()->SetTint(unit.Tint());
}

void TextStaticElement::ShowUnderline(RtlText& unit, int value) { ShowBar(unit, 0, value); }
void TextStaticElement::ShowStrikethrough(RtlText& unit, int value) { ShowBar(unit, 1, value); }
bool TextStaticElement::IsUnderlined(const RtlText& unit) { return unit.Owner().Child(0).IsOn(); }
bool TextStaticElement::IsStruckThrough(const RtlText& unit) { return unit.Owner().Child(1).IsOn(); }

int TextStaticElement::StyleOf(const RtlText& unit)
{
    int style = 0;
    for (const TextRange& range : Own().txtRanges)
        if (range.fontStyle > 0)
            ApplyActionToRange(PlaceOf(range.startIndex), PlaceOf(range.endIndex), [&](RtlText& covered) {
                if (&covered == &unit)
                    style = range.fontStyle;
            });
    return style;
}

Colour TextStaticElement::DefaultColor() const { return Rows().front()->TxtsList.front()->Tint(); }
