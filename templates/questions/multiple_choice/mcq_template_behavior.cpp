#include "templates/questions/multiple_choice/mcq_template_behavior.h"
#include "content/activity/activity_option.h"
#include "content/activity/templates_common_data.h"
#include "content/dragging/drag_handler.h"
#include "content/inputs/mcq_variants_prefabs.h"
#include "core/extensions/collections.h"
#include "templates/questions/multiple_choice/answer_slot.h"
#include "templates/questions/multiple_choice/mcq_layouts.h"

namespace multiple_choice {

COMPONENT(MCQTemplateBehavior);

using enum McqType;

static bool IsMcqAudioVariant(McqType type) { return type > FILL_IN_BLANK; }
static bool HasBlank(McqType type) { return IsOneOf(type, FILL_IN_BLANK, FILL_IN_BLANK_WITH_AUDIO); }
static bool HasPictureOptions(McqType type) { return IsOneOf(type, PICTURE_SELECTION, PICTURE_SELECTION_WITH_AUDIO); }
static bool HasPictureOfAnswer(McqType type)
{
    return HasPictureOptions(type) || HasBlank(type) || IsOneOf(type, GUESS_IMAGE, GUESS_IMAGE_WITH_AUDIO);
}

static Object& ObjectOf(IActivityOption& option) { return dynamic_cast<Component&>(option).Owner(); }

void MCQTemplateBehavior::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    Progress().TotalPages = int(ActivityInput()._inputs.size());
    for (const MCQInputItem& item : ActivityInput()._inputs) {
        AddAudioFromKey(item._correctOption);
        AddAudioFromFileName(item._imageAudio);
        if (HasPictureOfAnswer(item._mcqType))
            AddImageFromKey(item._correctOption);
        for (const std::string& key : item._wrongOptions)
            HasPictureOptions(item._mcqType) ? AddAudioAndImageFromKey(key) : AddAudioFromKey(key);
    }
}

/// Shows no question for sentences with a blank, as they need none. The first page decides for all pages.
void MCQTemplateBehavior::ShowQuestionTxt()
{
    if (!HasBlank(ActivityInput()._inputs.front()._mcqType))
        AbstractTemplateBehaviour::ShowQuestionTxt();
}

void MCQTemplateBehavior::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    Start(PlayPages());
}

// ---- one page ----

Routine MCQTemplateBehavior::PlayPage()
{
    PopulateInput(ActivityInput()._inputs.at(PageIndex()));
    if (ConfigParams().IsFeedbackAllowed())
        FetchVoicesAhead({});
    co_await AskUntilAnswered();
    co_await LoadNextState();
}

void MCQTemplateBehavior::PopulateInput(const MCQInputItem& item)
{
    Object& layout = Copy(*Maybe(_mcqVariantsPrefabs->GetMcqPrefab(item._mcqType)), _mcqContainer.Get());
    _mcqQuestion = layout.Get<McqQuestionBehavior>();
    _mcqQuestion->PopulateMCQ({item, CurrentQuestionStatementId()}, *this);
    for (const Ref<IActivityOption>& option : ActivityOptions()) {
        if (IsMcqAudioVariant(item._mcqType))
            option->OnClick = [this](IActivityOption& tapped) { Start(OnOptionClick(&tapped)); };
        auto& drag = ObjectOf(*option).Add<DragHandler>();
        drag.Init(0, &layout);
        drag.OnDragEnd.Add(this, [this](DragHandler& dropped, Object& over) { OnDragEnd(dropped, over); });
    }
}

Routine MCQTemplateBehavior::OnOptionClick(Ref<IActivityOption> option)
{
    SetUIInteractivity(false);
    Tween::Punch(ObjectOf(*option));
    co_await Tried(Done([option](Action then) { option->PlayOptionAudio(then); }));
    SetUIInteractivity(true);
}

void MCQTemplateBehavior::OnDragEnd(DragHandler& option, Object& underFinger)
{
    AnswerSlot* slot = AnswerSlot::Of(underFinger);
    if (!slot)
        return option.GlideBack();
    SetUIInteractivity(false);
    _drop = Drop{&option, slot};
}

Routine MCQTemplateBehavior::AskUntilAnswered()
{
    for (;;) {
        co_await Until([this] { return _drop.has_value(); });
        const Drop drop = *std::exchange(_drop, std::nullopt);
        const std::string key = drop._option->Get<IActivityOption>()->OptionKey;
        const bool isRight = drop._option->Get<IActivityOption>()->IsCorrect;
        ++Progress().TotalAttempts();
        const bool wasLastTry = Progress().TotalAttempts() >= ConfigParams().allowedAttempts;
        if (isRight || wasLastTry || !ConfigParams().IsFeedbackAllowed())
            ClosePage(isRight);

        if (isRight || !ConfigParams().IsFeedbackAllowed()) {
            drop._slot->Fill(key);
            drop._option->Destroy();
            if (ConfigParams().IsFeedbackAllowed())
                co_await Praise(drop._slot, key);
            co_return;
        }

        drop._option->GlideBack();
        Start(SayWrong());
        co_await Seconds(0.5f);
        if (wasLastTry)
            break;
        co_await SayTryAgain();
        SetUIInteractivity(true);
    }
    co_await HighlightTheCorrectAnswer();
}

Routine MCQTemplateBehavior::Praise(Ref<AnswerSlot> slot, std::string key)
{
    slot->ShowRight();
    co_await SayRight();
    _mcqQuestion->OnCorrectDrop(key); // comes after ShowRight(), because completing a sentence removes its slot
    co_await SayWord(key);
    co_await SayFeedback();
}

Routine MCQTemplateBehavior::HighlightTheCorrectAnswer()
{
    const float pause = TemplatesCommonData()._transitionDelay;
    co_await Seconds(pause / 2);
    const Ref<IActivityOption> right =
        *std::ranges::find_if(ActivityOptions(), [](const Ref<IActivityOption>& option) { return option->IsCorrect; });
    right->StateAnimationParams().SetParamsForHighlighting();
    right->StateAnimationParams().outlineDistance = 14;
    right->PlayCorrectState();
    Tween::Punch(ObjectOf(*right));
    co_await Done([right](Action then) { right->PlayOptionAudio(then); });
    co_await Seconds(pause);
    co_await SayFeedback();
}

/// Fades to the next page. The last page stays on the screen until the exercise is closed.
Routine MCQTemplateBehavior::LoadNextState()
{
    co_await Seconds(0.5f);
    if (Progress().ActivePage + 1 == Progress().TotalPages)
        co_return;
    co_await FadeToNextPage(TemplatesCommonData()._transitionDelay);
    _mcqQuestion->Destroy();
}

}
