#include "templates/letters_words/compose_words_grid/cwg_cell.h"
#include "backend/services/metadata_service.h"
#include "content/inputs/letters_words_inputs.h"
#include "core/pictures/image_cache.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"

namespace compose_words_grid {

COMPONENT(CWGCell);

void CWGCell::Populate(const GridCell& cell)
{
    PopulateFromKey(cell._gridValue);
    Owner()._name = cell._gridValue.c_str();
    const bool isPicture = cell._gridValueType != 0;
    const AudibleTextInfo word = Metadata().GetAudible(OptionKey);
    _cellText->SetShown(!isPicture);
    _cellImage->SetShown(isPicture);
    if (isPicture)
        _cellImage->LoadImage(word.GetImageUrl());
    else
        _cellText->SetText(word._letters);
}

void CWGCell::Press()
{
    SetPressed(true);
    Light(_selectionColor);
    OnOptionClick();
}

void CWGCell::SetPressed(bool pressed)
{
    isPressed = pressed;
    _button->SwitchOn(!pressed);
}

void CWGCell::Light(Colour colour)
{
    _imageComponent->Show();
    _imageComponent->SetTint(colour);
}

void CWGCell::PlayWrongState()
{
    if (!isPressed)
        return;
    Light(_optionStateColors.wrongColor);
    _cellText->SetTint(_optionStateColors.wrongColor);
    Tween::Shake(Owner());
    After(1.5f, [this] { ResetUI(); });
}

void CWGCell::ResetUI()
{
    SetPressed(false);
    _imageComponent->Hide();
    _cellText->SetTint(_optionStateColors.normalColor);
}

void CWGCell::PlayCorrectState()
{
    if (!IsCorrect)
        return;
    Light(_optionStateColors.correctColor);
    _cellText->SetTint(_optionStateColors.correctColor);
    Tween::Punch(Owner());
    _sparkle->Show();
    SetPressed(false);
}

}
