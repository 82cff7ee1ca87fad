#include "content/activity/options/text_option.h"
#include "backend/services/metadata_service.h"
#include "engine/text/text.h"

COMPONENT(TextOption);

void TextOption::Populate(std::string_view txt) { _txt->SetText(txt); }

void TextOption::PopulateFromKey(std::string_view key)
{
    BaseOption::PopulateFromKey(key);
    Populate(Metadata().GetAudible(key)._letters);
}

void TextOption::PlayCorrectState()
{
    BaseOption::PlayCorrectState();
    _txt->SetTint(_optionStateColors.correctColor);
}
void TextOption::PlayWrongState()
{
    BaseOption::PlayWrongState();
    _txt->SetTint(_optionStateColors.wrongColor);
}
void TextOption::PlayNormalState()
{
    BaseOption::PlayNormalState();
    _txt->SetTint(_optionStateColors.normalColor);
}
