#include "tools/static_page/elements/text_sub_menu.h"
#include "core/arabic/rtl_text.h"
#include "engine/ui/input.h"
#include "engine/ui/lists/drop_down.h"
#include "engine/ui/toggle.h"
#include "engine/ui/typing/input_field.h"
#include "tools/editing/missing_files.h"
#include "tools/editing/typed_values.h"
#include "tools/static_page/frame/static_editor_popups.h"

COMPONENT(TextSubMenu);

static void Choose(const std::vector<Ref<Toggle>>& toggles, size_t index)
{
    toggles[index < toggles.size() ? index : 0]->SetSilently(true);
}

static int Chosen(const std::vector<Ref<Toggle>>& toggles)
{
    for (size_t n = 0; n < toggles.size(); ++n)
        if (toggles[n]->Value())
            return int(n);
    return 0;
}

void TextSubMenu::FillControls()
{
    const TextElementData& record = Shown().Record();
    Choose(horizontalAlignmentToggles, size_t(record.horizontalTextAlignment));
    Choose(verticalAlignmentToggles, size_t(record.verticalTextAlignment));
    const bool hasRuns = !record.txtRanges.empty();
    ShowSize(hasRuns ? record.txtRanges.front().fontSize : currentFontSize);
    SetPickedColor(hasRuns ? record.txtRanges.front().hexColor.value_or("") : "#000000");
}

/// Makes the controls show whether the first chosen letter is bold, italic, underlined or struck through. If
/// "underlined" were still on from another part of the text, the author would have to click twice to underline the
/// chosen part.
void TextSubMenu::OnLateFrame()
{
    const RtlText* unit = staticElement ? Shown().Cursors().FirstChosenUnit() : nullptr;
    _fontStyle->SetSilently(unit ? Shown().Element().StyleOf(*unit) : 0);
    _underline->SetSilently(unit && TextStaticElement::IsUnderlined(*unit));
    _strikethrough->SetSilently(unit && TextStaticElement::IsStruckThrough(*unit));
}

void TextSubMenu::EditContent()
{
    const TextElementData& record = Shown().Record();
    Popups().textInputPopup->Open(
        record.text, record.audioName,
        While(this, [this](std::string_view text, std::string_view audioName) { OnTextApply(text, audioName); }));
}

void TextSubMenu::AddFromOpenDialog(BaseElementData& record) const
{
    if (Popups().textInputPopup->IsShown())
        Popups().textInputPopup->TellContent([&](std::string_view text, std::string_view audioName) {
            Shown().Write(text, audioName, dynamic_cast<TextElementData&>(record));
        });
}

void TextSubMenu::OnTextApply(std::string_view text, std::string_view audioName)
{
    if (!Edited())
        return;
    Shown().ApplyText(text, audioName);
    TellIfNoVoice(Shown().Record().AudioUrl());
    FillControls();
}

void TextSubMenu::ShowSize(int size)
{
    _shownSize = size;
    fontSizeField->SetSilently(std::to_string(size));
}

/// Gives the chosen part the typed size. If the author leaves the field without changing the number, nothing happens.
/// But Enter applies an unchanged number, too, because the chosen part may have another size than the field shows.
void TextSubMenu::OnFontValueEdit(Ref<InputField> field)
{
    constexpr int Smallest = 25, Largest = 200;
    const std::optional<int> size = TypedWholeNumber(field->Value());
    if (!size || !Edited() || (*size == _shownSize && !Input::WentDown(Key::Enter)))
        return;
    if (*size < Smallest || *size > Largest)
        return ShowSize(UsualFontSize);
    _shownSize = currentFontSize = *size;
    Shown().ApplyFontSize(*size);
}

void TextSubMenu::OnFontStyleChange(int style)
{
    if (TextElementEditor* text = Edited())
        text->ApplyFontStyle(style);
}

void TextSubMenu::OnUnderlineToggleChange(bool isOn)
{
    if (TextElementEditor* text = Edited())
        text->ApplyUnderline(isOn);
}

void TextSubMenu::OnStrikethroughToggleChange(bool isOn)
{
    if (TextElementEditor* text = Edited())
        text->ApplyStrikethrough(isOn);
}

void TextSubMenu::OnHorizontalAlignmentToggle()
{
    if (TextElementEditor* text = Edited())
        text->ApplyHorizontalTextAlignment(HorizontalTextAlignment(Chosen(horizontalAlignmentToggles)));
}

void TextSubMenu::OnVerticalAlignmentToggle()
{
    if (TextElementEditor* text = Edited())
        text->ApplyVerticalTextAlignment(VerticalTextAlignment(Chosen(verticalAlignmentToggles)));
}
