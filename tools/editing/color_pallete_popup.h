#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
class Graphic;
class InputField;
class Slider;
}

/// A grid of ready-made colours, from black to white.
class ColorsGrid final : public Component {
public:
    Function<void(Colour)> OnColorSelected;

private:
    void OnStart() override;
    void AddSwatch(Colour colour);

    Needed<Button> colorButton;
    float stepSize = 0.25f; // the grid has red, green and blue values from 0 to 1, in steps of this size

    DESCRIBE(ColorsGrid, Component, colorButton, stepSize)
};

/// A popup with ready-made colours, sliders and fields for choosing a colour. It reports the colour only when the
/// author presses "Apply".
class ColorPalletePopup final : public Component {
public:
    void Populate(Function<void(Colour)> onColorApply, Colour colour = {});
    void UpdateSliderValues(Colour colour); // updates all controls, not only the sliders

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
