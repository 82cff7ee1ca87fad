#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/ui/typing/input_field.h"

/// A popup that asks the author for one line of text.
class InputFieldPopup final : public Component {
public:
    InputField& Field() const { return *textInputField; }
    void OnApplyClick();

    Function<void(std::string_view)> OnApply;

private:
    void OnEnable() override;

    Needed<InputField> textInputField;

    DESCRIBE(InputFieldPopup, Component, textInputField, OnApplyClick)
};
