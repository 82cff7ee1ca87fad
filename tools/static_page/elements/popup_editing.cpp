#include "tools/static_page/elements/popup_editing.h"
#include "engine/ui/toggle.h"
#include "engine/ui/typing/input_field.h"

COMPONENT(PopupElementEditor);
COMPONENT(PopupSubMenu);

void PopupElementEditor::ApplyText(std::string_view text)
{
    Record().text = text;
    Element().ApplyText(text);
}

void PopupElementEditor::ApplyHorizontalAlignment(HorizontalTextAlignment alignment)
{
    Record().horizontalAlignment = alignment;
    Element().ApplyHorizontalAlignment(alignment);
}

void PopupElementEditor::ApplyPreserveAspect(bool preserve)
{
    Record().preserveAspect = preserve;
    Element().ApplyPreserveAspect(preserve);
}

// ---- the form ----

/// An icon with the alignment CENTER looks the same as an icon with RIGHT, so the controls show RIGHT for both.
void PopupSubMenu::FillControls()
{
    using enum HorizontalTextAlignment;
    const PopupElementData& record = Shown().Record();
    contentIdField->SetSilently(record.contentId);
    popupTxtField->SetSilently(record.text);
    preserveAspectToggle->SetSilently(record.preserveAspect);
    horizontalAlignmentToggles[size_t(record.horizontalAlignment == LEFT ? LEFT : RIGHT)]->SetSilently(true);
}

void PopupSubMenu::OnContentIdEdit(Ref<InputField> field)
{
    if (PopupElementEditor* icon = Edited())
        icon->ApplyContentID(field->Value());
}

void PopupSubMenu::OnTextEdit(Ref<InputField> field)
{
    if (PopupElementEditor* icon = Edited())
        icon->ApplyText(field->Value());
}

void PopupSubMenu::ApplyHorizontalAlignment()
{
    using enum HorizontalTextAlignment;
    if (PopupElementEditor* icon = Edited())
        icon->ApplyHorizontalAlignment(horizontalAlignmentToggles[size_t(RIGHT)]->Value() ? RIGHT : LEFT);
}

void PopupSubMenu::OnPreserveToggleValueChange(bool preserve)
{
    if (PopupElementEditor* icon = Edited())
        icon->ApplyPreserveAspect(preserve);
}
