#include "tools/editing/color_pallete_popup.h"
#include "content/themes/html_colour.h"
#include "engine/draw/graphic.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/typing/input_field.h"
#include "tools/editing/typed_values.h"
#include <algorithm>

COMPONENT(ColorsGrid);
COMPONENT(ColorPalletePopup);

constexpr float Colour::* Channels[] = {&Colour::_r, &Colour::_g, &Colour::_b, &Colour::_a};
constexpr int Full = 255;

void ColorsGrid::OnStart()
{
    if (stepSize <= 0)
        return LogError("the palette's stepSize must be above 0");
    for (float red = 0; red <= 1; red += stepSize)
        for (float green = 0; green <= 1; green += stepSize)
            for (float blue = 0; blue <= 1; blue += stepSize)
                AddSwatch({red, green, blue, 1});
}

void ColorsGrid::AddSwatch(Colour colour)
{
    const std::string key = colour.ToText().substr(1, 6);
    if (Find(key))
        return;
    Object& swatch = Copy(colorButton->Owner(), &Owner());
    swatch._name = Name(key);
    swatch.Show();
    swatch.Get<Graphic>()->SetTint(colour);
    swatch.Get<Button>()->_click.Add(this, [this, colour] {
        if (OnColorSelected)
            OnColorSelected(colour);
    });
}

void ColorPalletePopup::Populate(Function<void(Colour)> onColorApply, Colour colour)
{
    OnColorApply = std::move(onColorApply);
    UpdateSliderValues(colour);
    colorsGrid->OnColorSelected = While(this, [this](Colour chosen) { UpdateSliderValues(chosen); });
}

void ColorPalletePopup::UpdateSliderValues(Colour colour)
{
    constexpr float Rounding = 0.001f; // without this, int() could turn a typed 42 into 41, if the float is 41.99999
    for (size_t n = 0; n < std::size(Channels); ++n) {
        colorChannelSliders[n]->SetSilently(colour.*Channels[n]);
        colorChannelInputs[n]->SetSilently(std::to_string(int(colour.*Channels[n] * Full + Rounding)));
    }
    hexColorInput->SetSilently(colour.ToText().substr(1));
    colorReflector->SetTint(colour);
}

void ColorPalletePopup::OnSliderValueChange()
{
    Colour colour;
    for (size_t n = 0; n < std::size(Channels); ++n)
        colour.*Channels[n] = colorChannelSliders[n]->Value();
    UpdateSliderValues(colour);
}

void ColorPalletePopup::OnChannelInputValueChange(Ref<InputField> field)
{
    const std::optional<int> typed = TypedWholeNumber(field->Value());
    if (!typed)
        return;
    Log("{} : {}", field->Value(), std::clamp(*typed, 0, Full));
    Colour colour = colorReflector->Tint();
    for (size_t n = 0; n < std::size(Channels); ++n)
        if (const std::optional<int> value = TypedWholeNumber(colorChannelInputs[n]->Value()))
            colour.*Channels[n] = float(std::clamp(*value, 0, Full)) / Full;
    UpdateSliderValues(colour);
}

void ColorPalletePopup::OnHexInputEdit(Ref<InputField> field)
{
    if (const std::optional<Colour> colour = HtmlColour("#" + field->Value()))
        UpdateSliderValues(*colour);
}

void ColorPalletePopup::OnApplyClick()
{
    if (OnColorApply)
        OnColorApply(colorReflector->Tint());
    Hide();
}
