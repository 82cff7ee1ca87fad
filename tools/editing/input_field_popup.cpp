#include "tools/editing/input_field_popup.h"

COMPONENT(InputFieldPopup);

void InputFieldPopup::OnEnable()
{
    After(0, [this] { textInputField->Focus(); });
}

void InputFieldPopup::OnApplyClick()
{
    if (OnApply)
        OnApply(textInputField->Value());
    Hide();
}
