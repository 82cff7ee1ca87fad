#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
class Graphic;
class InputField;
class Slider;
}

/// Ready-made colours, from black to white.
class ColorsGrid final : public Component {
public:
    Function<void(Colour)> OnColorSelected;

private:
    void OnStart() override;
    void AddSwatch(Colour colour);

    Needed<Button> colorButton;
    float stepSize = 0.25f; // of each channel

    DESCRIBE(ColorsGrid, Component, colorButton, stepSize)
};

/// Swatches, sliders and fields that all show one colour. It is reported only when "Apply" is pressed.
class ColorPalletePopup final : public Component {
public:
    void Populate(Function<void(Colour)> onColorApply, Colour colour = {});
    void UpdateSliderValues(Colour colour); // and every other control

    void OnSliderValueChange();
    void OnChannelInputValueChange(Ref<InputField> field);
    void OnHexInputEdit(Ref<InputField> field);
    void OnApplyClick();

private:
    Needed<InputField> hexColorInput;
    Needed<ColorsGrid> colorsGrid;
    Needed<Graphic> colorReflector;
    std::vector<Ref<Slider>> colorChannelSliders; // red, green, blue, opacity
    std::vector<Ref<InputField>> colorChannelInputs;
    Function<void(Colour)> OnColorApply;

    DESCRIBE(ColorPalletePopup, Component, hexColorInput, colorsGrid, colorReflector, colorChannelSliders,
             colorChannelInputs, OnSliderValueChange, OnChannelInputValueChange, OnHexInputEdit, OnApplyClick)
};
