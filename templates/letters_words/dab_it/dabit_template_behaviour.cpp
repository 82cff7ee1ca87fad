#include "templates/letters_words/dab_it/dabit_template_behaviour.h"
#include "content/activity/templates_common_data.h"
#include "content/dragging/drag_handler.h"
#include "templates/letters_words/dab_it/dabit_question_behavior.h"
#include <algorithm>

namespace dab_it {

COMPONENT(DabitTemplateBehaviour);

static void Punch(const BaseOption& slot) { Tween::Punch(slot.Owner(), 0.15f, 0.5f, 1, 1); }

void DabitTemplateBehaviour::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    const DabitTemplate& input = ActivityInput();
    Progress().TotalPages = 1;
    for (const auto* keys : {&input._correct, &input._incorrect})
        for (const std::string& key : *keys)
            AddAudioFromKey(key);
    if (input._useImage)
        AddImageFromKey(input._imageAudible);
}

void DabitTemplateBehaviour::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    Start(PlayPages());
}

Routine DabitTemplateBehaviour::PlayPage()
{
    const float delay = TemplatesCommonData()._transitionDelay;
    PopulateInput();
    co_await LetChildFill();
    co_await Seconds(delay);
    co_await PlayOrderedFeedback();
    co_await Seconds(delay / 2);
    co_await SayFeedback();
}

const std::vector<Ref<BaseOption>>& DabitTemplateBehaviour::Slots() const
{
    return dabitQuestionBehavior->_dropSlotOptions;
}

bool DabitTemplateBehaviour::IsFull() const
{
    return std::ranges::none_of(Slots(), [](const Ref<BaseOption>& slot) { return slot->OptionKey.empty(); });
}

void DabitTemplateBehaviour::PopulateInput()
{
    dabitQuestionBehavior->PopulateDragSlots(ActivityInput(), *this);
    dabitQuestionBehavior->PopulateHint(ActivityInput());
    for (const Ref<IActivityOption>& card : ActivityOptions()) {
        card->OnClick = [this](IActivityOption& option) { OnOptionClick(option); };
        auto& drag = dynamic_cast<Component&>(*card).Owner().Add<DragHandler>();
        drag.Init(0, dragZone.Get());
        drag.OnDragEnd.Add(this, [this](DragHandler& dragged, Object& over) { OnDragEnd(dragged, over); });
    }
}

// ---- what the child does ----

void DabitTemplateBehaviour::OnOptionClick(IActivityOption& card)
{
    SetUIInteractivity(false);
    card.PlayOptionAudio([this] { SetUIInteractivity(!IsFull()); });
}

void DabitTemplateBehaviour::OnDragEnd(DragHandler& card, Object& over)
{
    auto slot = over.Tag() == "DropTarget" ? over.Get<BaseOption>() : nullptr;
    if (!slot)
        return card.GlideBack();
    const auto word = card.Get<IActivityOption>();
    Fill(*slot, word->OptionKey, word->IsCorrect);
    card.ResetPosition();
    card.Hide();
    if (IsFull())
        SetUIInteractivity(false);
}

void DabitTemplateBehaviour::Fill(BaseOption& slot, std::string_view key, bool isRight)
{
    slot.PopulateFromKey(key);
    slot.IsCorrect = isRight;
    slot.SetInteractivity(false);
    Punch(slot);
    PlayAudioFromClip(TemplatesCommonData()._tracingSFX, nullptr);
}

// ---- the row is full ----

Routine DabitTemplateBehaviour::LetChildFill()
{
    for (;;) {
        co_await Until([this] { return IsFull(); });
        ++Progress().TotalAttempts();
        const bool isRight = CheckAnswer(), wasLastTry = Progress().TotalAttempts() >= ConfigParams().allowedAttempts;
        if (isRight || wasLastTry)
            ClosePage(isRight);
        if (isRight)
            break;
        Start(SayWrong());
        co_await Seconds(0.5f);
        if (wasLastTry)
            co_return co_await PlayAutoCorrectFeedback();
        co_await SayTryAgain();
        ResetLevel();
    }
    co_await SayRight();
}

bool DabitTemplateBehaviour::CheckAnswer()
{
    for (const Ref<BaseOption>& slot : Slots())
        slot->IsCorrect ? slot->PlayCorrectState() : slot->PlayWrongState();
    return std::ranges::all_of(Slots(), [](const Ref<BaseOption>& slot) { return slot->IsCorrect; });
}

void DabitTemplateBehaviour::ResetLevel()
{
    for (const Ref<IActivityOption>& card : ActivityOptions())
        if (!card->IsCorrect)
            dynamic_cast<Component&>(*card).Show();
    for (const Ref<BaseOption>& slot : Slots())
        if (!slot->IsCorrect) {
            slot->PopulateFromKey("");
            slot->PlayNormalState();
            slot->SetInteractivity(true);
        }
    SetUIInteractivity(true);
}

Routine DabitTemplateBehaviour::PlayAutoCorrectFeedback()
{
    std::vector<std::string> missing = ActivityInput()._correct;
    for (const Ref<BaseOption>& slot : Slots())
        if (slot->IsCorrect)
            missing.erase(std::ranges::find(missing, slot->OptionKey));
    co_await Seconds(1);
    for (size_t i = Slots().size(), next = 0; i-- > 0;) {
        BaseOption& slot = *Slots()[i];
        if (slot.IsCorrect)
            continue;
        Fill(slot, missing[next++], true);
        slot.PlayCorrectState();
        co_await Seconds(1);
    }
}

Routine DabitTemplateBehaviour::PlayOrderedFeedback()
{
    for (size_t i = Slots().size(); i-- > 0;) {
        Punch(*Slots()[i]);
        co_await SayWord(Slots()[i]->OptionKey);
        co_await Seconds(0.2f);
    }
}

}
