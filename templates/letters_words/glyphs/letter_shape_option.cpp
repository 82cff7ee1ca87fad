#include "templates/letters_words/glyphs/letter_shape_option.h"
#include "core/arabic/rtl_text.h"
#include "core/arabic/tashkeel.h"

COMPONENT(LetterShapeOption);

void LetterShapeOption::Populate(std::string_view text, Colour colour)
{
    Paint(colour);
    if (_txt->Get<RtlText>()) // it joins the letters itself
        _txt->SetText(RemoveTashkeels(text));
    else
        _txt->SetShaped(ToRtlTxt(text), text);
}

void LetterShapeOption::PopulateFromKey(std::string_view key, Colour colour)
{
    PopulateFromKey(key);
    Paint(colour);
}

void LetterShapeOption::Paint(Colour colour)
{
    _optionStateColors.normalColor = colour;
    _bgImage->SetTint(colour);
    _txt->SetTint(colour);
}

void LetterShapeOption::PlayCorrectState()
{
    TextOption::PlayCorrectState();
    if (_animationParams.showOutLine)
        _bgImage->SetTint({0, 0, 0, 0});
}
