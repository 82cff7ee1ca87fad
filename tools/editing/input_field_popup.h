#pragma once
#include "engine/core.h"
#include "engine/ui/typing/input_field.h"

/// Asks for one line.
class InputFieldPopup final : public Component {
public:
    InputField& Field() const { return *textInputField; }
    void OnApplyClick();

    Function<void(std::string_view)> OnApply;

private:
    void OnEnable() override;

    Ref<InputField> textInputField;

    DESCRIBE(InputFieldPopup, Component, textInputField, OnApplyClick)
};
