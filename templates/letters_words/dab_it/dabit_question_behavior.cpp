#include "templates/letters_words/dab_it/dabit_question_behavior.h"
#include "backend/services/metadata_service.h"
#include "content/activity/activity_template.h"
#include "content/activity/templates_common_data.h"
#include "content/inputs/letters_words_inputs.h"
#include "content/inputs/wrong_answers.h"
#include "core/audio/voice_over_handler.h"
#include "core/extensions/collections.h"
#include "core/pictures/image_cache.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"

namespace dab_it {

COMPONENT(AnswerSlot);
COMPONENT(TextDabitBehavior);

size_t FirstRowShare(size_t cards) { return cards <= 5 ? cards : (cards + 1) / 2; }

void AnswerSlot::PopulateFromKey(std::string_view key)
{
    _filled->SetShown(!key.empty());
    TextOption::PopulateFromKey(key);
}

// ---- cards ----

void DabitQuestionBehavior::PopulateDragSlots(const DabitTemplate& input, IActivityTemplate& activity)
{
    for (const Ref<Object>& holder : instantiatedOptions)
        holder->Destroy();
    instantiatedOptions.clear();
    activity.ActivityOptions().clear();
    InstantiateDragSlots(input, activity);
}

void DabitQuestionBehavior::InstantiateDragSlots(const DabitTemplate& input, IActivityTemplate& activity)
{
    std::vector<DabitOption> words;
    for (const std::string& key : input._correct)
        words.push_back({key, true});
    for (const std::string& key : WrongAnswers(input._incorrect, input._correct))
        words.push_back({key, false});
    Shuffle(words);

    const size_t share = FirstRowShare(words.size());
    _secondRowContainer->SetShown(share < words.size());
    for (const DabitOption& word : words) {
        const Ref<Object>& row = instantiatedOptions.size() < share ? _firstRowContainer : _secondRowContainer;
        Object& holder = Copy(*_dragSlotPrefab, row.Get());
        holder.Show();
        holder._name = word._optionKey.c_str();
        IActivityOption& card = GetOptionBehavior(holder.Child(0), activity);
        card.PopulateFromKey(word._optionKey);
        card.IsCorrect = word._isCorrect;
        activity.ActivityOptions().push_back(&card);
        instantiatedOptions.push_back(&holder);
    }
}

void DabitQuestionBehavior::PopulateHint(const DabitTemplate& input)
{
    const bool isPicture = input._useImage && !input._imageAudible.empty();
    const AudibleTextInfo shown = Metadata().GetAudible(isPicture ? input._imageAudible : input._questionText);
    Object& hint = Copy(*_answerHintPrefab, _drop_slot_container.Get());
    hint.Show();
    if (const std::string voice = shown.GetAudioUrl(); !voice.empty())
        hint.Get<Button>()->_click.Add(this, [voice] { VoiceOverHandler::instance()->PlayVO(voice); });

    Text& letters = *hint.GetBelow<Text>(Hidden::Too);
    letters.SetShown(!isPicture);
    letters.SetText(shown._letters);
    ImageCache& picture = *hint.GetBelow<ImageCache>(Hidden::Too);
    picture.SetShown(isPicture && !shown.GetImageUrl().empty());
    if (picture.Owner().IsOn())
        picture.LoadImage(shown.GetImageUrl());
}

// ---- cards and slots that show words ----

void TextDabitBehavior::PopulateDragSlots(const DabitTemplate& input, IActivityTemplate& activity)
{
    DabitQuestionBehavior::PopulateDragSlots(input, activity);
    for (size_t i = 0; i < input._correct.size(); ++i) {
        Object& slot = Copy(_textDropSlotPrefab->Owner(), _drop_slot_container.Get());
        slot.Show();
        _dropSlotOptions.push_back(slot.Get<TextOption>());
    }
}

IActivityOption& TextDabitBehavior::GetOptionBehavior(Object& place, IActivityTemplate& activity)
{
    auto& card = dynamic_cast<TextOption&>(*activity.TemplatesCommonData().InstantiateTextOption(place));
    card.Owner().SetSize(place.Size());
    card._txt->SetLargest(_maxSize);
    return card;
}

}
