#include "templates/letters_words/pronouns/select_pronoun_behavior.h"
#include "backend/services/metadata_service.h"
#include "content/activity/question_text.h"
#include "content/activity/templates_common_data.h"
#include "content/dragging/t_drag.h"
#include "content/dragging/t_drop.h"
#include "core/extensions/collections.h"
#include "core/pictures/image_cache.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"

namespace pronouns {

COMPONENT(PronounOptionBehavior);
COMPONENT(SelectPronounBehavior);

void PronounOptionBehavior::OnCreate() { defaultColor = _bgImage->Tint(); }

void PronounOptionBehavior::Populate(const AudibleTextInfo& option)
{
    _option = option;
    _optionTxt->SetText(option._letters);
}

void PronounOptionBehavior::TakeOver(const PronounOptionBehavior& card)
{
    Populate(card._option);
    _bgImage->SetTint(card._bgImage->Tint());
    Tween::Punch(Owner());
}

void PronounOptionBehavior::Reset()
{
    _optionTxt->SetText("");
    _bgImage->SetTint(defaultColor);
}

// ---- the activity ----

void SelectPronounBehavior::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    Progress().TotalPages = int(ActivityInput()._inputs.size());
    for (const SelectPronounInput& page : ActivityInput()._inputs)
        AddAudioAndImageFromKey(page._questionKey);
    AddAudioFromKey(ActivityInput().option1Key);
    AddAudioFromKey(ActivityInput().option2Key);
}

const std::string& SelectPronounBehavior::KeyOfCard(int id) const
{
    return id == 0 ? ActivityInput().option1Key : ActivityInput().option2Key;
}

void SelectPronounBehavior::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    for (const int id : {0, 1}) {
        PronounOptionBehavior& card = *optionsBehavior.at(size_t(id));
        card.Populate(Metadata().GetAudible(KeyOfCard(id)));
        card.Get<TDrag>()->Populate(id, _dragZone.Get(), false);
    }
    _pronounBehavior->Get<TDrop>()->Populate(0, [this](bool, TDrag& card, TDrop&) { OnOptionDrop(card); });
    Shuffle(ActivityInput()._inputs);
    Start(PlayPages());
}

Routine SelectPronounBehavior::PlayPage()
{
    PopulateTemplate();
    _nudge.Reset();
    for (;;) {
        _dropped = nullptr;
        SetUIInteractivity(true);
        co_await Until([this] { return bool(_dropped); });
        ++Progress().TotalAttempts();
        if (IsRight(*_dropped))
            break;
        Tween::Shake(_pronounBehavior->Owner());
        co_await SayAnswer(false, TemplatesCommonData()._wrong);
        _nudge.AfterMistake(ConfigParams(), optionsBehavior.at(_dropped->_id == 0 ? 1 : 0)->Owner());
    }
    ClosePage(true);
    _pronounBehavior->TakeOver(*_dropped->Get<PronounOptionBehavior>());
    co_await SayRight();
    co_await SayWord(KeyOfCard(_dropped->_id));
    co_await SayWord(Page()._questionKey);
    co_await FadeToNextPage(TemplatesCommonData()._transitionDelay);
}

void SelectPronounBehavior::PopulateTemplate()
{
    const AudibleTextInfo word = Metadata().GetAudible(Page()._questionKey);
    _picture->SetShown(!word.GetImageUrl().empty());
    if (_picture->IsOn())
        _imageCache->LoadImage(word.GetImageUrl());
    _wordTxt->SetText(word._letters);
    _pronounBehavior->Reset();
}

void SelectPronounBehavior::OnPressCard(Ref<Object> card)
{
    Tween::Punch(*card);
    QuestionText::SayAfterTask(*this, [this, card] { PlayWordAudio(KeyOfCard(card->Get<TDrag>()->_id), true); });
}

void SelectPronounBehavior::OnOptionDrop(TDrag& card)
{
    if (_dropped)
        return;
    SetUIInteractivity(false);
    _dropped = &card;
}

bool SelectPronounBehavior::IsRight(const TDrag& card) const
{
    return IsOneOf(Page()._correctOption, KeyOfCard(card._id),
                   card.Get<PronounOptionBehavior>()->Option()._lettersCode);
}

}
