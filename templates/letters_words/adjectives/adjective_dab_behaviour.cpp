#include "templates/letters_words/adjectives/adjective_dab_behaviour.h"
#include "backend/services/metadata_service.h"
#include "content/activity/options/base_option.h"
#include "content/activity/templates_common_data.h"
#include "core/audio/audio_manager.h"
#include "core/extensions/collections.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"

namespace adjectives {

COMPONENT(AdjectiveDabBehaviour);

constexpr int AsText = 0;

/// Doesn't call the base function, which would download the pictures of the theme.
void AdjectiveDabBehaviour::PrepareDownloadables()
{
    Progress().TotalPages = int(ActivityInput()._pages.size());
    for (const AdjectivePage& page : ActivityInput()._pages) {
        for (const std::string& key : page._options)
            AddImageFromKey(key);
        for (const HeadingWordPair& pair : page._correctPairs)
            AddAudioFromKey(pair._word);
    }
}

void AdjectiveDabBehaviour::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    AudioManager::instance()->StopMusic();
    Shuffle(ActivityInput()._pages);
    Start(PlayPages());
}

Routine AdjectiveDabBehaviour::PlayPage()
{
    const AdjectivePage& page = ActivityInput()._pages.at(PageIndex());
    CreatePage(page);
    co_await Seconds(1);
    size_t open = page._correctPairs.size();
    for (const HeadingWordPair& pair : Shuffled(page._correctPairs)) {
        co_await Ask(pair, --open == 0);
        co_await Seconds(1);
    }
    ClearPage();
    co_await SayFeedback();
}

// ---- cards ----

void AdjectiveDabBehaviour::CreatePage(const AdjectivePage& page)
{
    for (size_t i = 0; i < _positions.size(); ++i) {
        BaseOption& card = CreatePrefab(*_positions.at(i), page._options.at(i), page._optionsType.at(i) == AsText);
        card.OnClick = [this, &card](IActivityOption&) { Validate(card); };
        _optionsList.push_back(&card);
    }
}

BaseOption& AdjectiveDabBehaviour::CreatePrefab(Object& place, std::string_view key, bool isText)
{
    Object& card = Copy(isText ? *_textOptionCircle : *_imageOptioncircle, &place);
    card._name = std::string(key).c_str();
    card.Show();
    card.Get<BaseOption>()->PopulateFromKey(key);
    return *card.Get<BaseOption>();
}

void AdjectiveDabBehaviour::LoadQuestion(const HeadingWordPair& pair)
{
    if (_centerOption)
        _centerOption->Destroy();
    const bool isText = pair._headingType == AsText;
    _centerOption = &CreatePrefab(*_questionPosition, pair._heading, isText);
    _centerOption->Owner()._name = "Heading";
    _centerOption->OnClick = [](IActivityOption& card) { card.PlayOptionAudio(nullptr); };
    _questionTextInCenter->SetText(isText ? "" : Metadata().GetAudible(pair._heading)._letters);
    _questionTextInCenter->Owner().Parent()->SetShown(!isText); // the label of the picture
}

void AdjectiveDabBehaviour::ClearPage()
{
    for (const Ref<BaseOption>& card : _optionsList)
        card->Destroy();
    _optionsList.clear();
    if (_centerOption)
        _centerOption->Destroy();
    _questionTextInCenter->Owner().Parent()->Hide();
}

// ---- a question ----

/// A tap counts only while a question waits for one.
void AdjectiveDabBehaviour::Validate(BaseOption& option)
{
    if (_option || !_centerOption)
        return;
    SetUIInteractivity(false);
    _option = &option;
}

Routine AdjectiveDabBehaviour::Ask(HeadingWordPair pair, bool isLast)
{
    LoadQuestion(pair);
    _nudge.Reset();
    for (;;) {
        _option = nullptr;
        SetUIInteractivity(true);
        co_await Until([this] { return bool(_option); });
        ++Progress().TotalAttempts();
        if (_option->OptionKey == pair._word)
            break;
        _option->PlayWrongState();
        co_await SayAnswer(false, TemplatesCommonData().GetDingSFX());
        _option->PlayNormalState();
        const auto right = std::ranges::find(_optionsList, pair._word, &BaseOption::OptionKey);
        if (right != _optionsList.end())
            _nudge.AfterMistake(ConfigParams(), (*right)->Owner());
    }
    ++Progress().CorrectAttempts();
    if (isLast)
        ClosePage(true);
    _option->PlayCorrectState();
    Tween::Punch(_option->Owner());
    co_await SayAnswer(true, TemplatesCommonData().GetChimeSFX());
    co_await SayWord(_option->OptionKey);
    _option->PlayNormalState();
}

}
