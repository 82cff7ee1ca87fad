#include "templates/questions/sorting/sorting_behavior.h"
#include "backend/services/metadata_service.h"
#include "content/activity/templates_common_data.h"
#include "content/dragging/drag_handler.h"
#include "core/audio/audio_manager.h"
#include "core/extensions/collections.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/groups.h"
#include "templates/questions/sorting/sorting_option_behavior.h"
#include <numeric>
#include <utility>

namespace sorting {

COMPONENT(SortingBehavior);

static SortingOptionBehavior* WordOf(Object* underFinger)
{
    return underFinger && underFinger->Tag() == Name("DropTarget") ? underFinger->Get<SortingOptionBehavior>()
                                                                   : nullptr;
}

void SortingBehavior::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    Progress().TotalPages = int(ActivityInput()._sortingInputItems.size());
    for (const SortingInputItem& page : ActivityInput()._sortingInputItems)
        for (const std::string& key : page._sortingOptions)
            AddAudioFromKey(key);
}

void SortingBehavior::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    Start(PlayPages());
}

Routine SortingBehavior::PlayPage()
{
    PopulateInput(ActivityInput()._sortingInputItems.at(PageIndex()));
    if (ConfigParams().IsFeedbackAllowed())
        FetchVoicesAhead({});
    co_await AskUntilAnswered();
    const bool mayTouch = ConfigParams().learningType == LearningType::EMBEDDED_ACTIVITY;
    co_await Tried(Done([this, mayTouch](Action then) { PlayFeedback(std::move(then), mayTouch); }));
    co_await LoadNextState();
}

// ---- the words ----

void SortingBehavior::PopulateInput(const SortingInputItem& page)
{
    const SortingTemplateView& view = _sortingTemplateView;
    view._submitButton->SetUsable(false);
    Point cell = view._gridCellSize.value_or(view._optionTemplate->Size());
    if (page._sortingOptions.size() > 4)
        cell._y -= 20;
    view._optionsContainer->_cell = view._places->_cell = cell;
    view._optionsContainer->SwitchOn(true);
    PopulateOptions(page._sortingOptions);

    Object& board = view._places->Owner();
    LayoutGroup::LayOutNow(*board.Parent());
    view._optionsContainer->SwitchOn(false); // from now on the words move themselves
    for (const Ref<Word>& word : _words)
        word->KeepPlace();
    const float scale = std::min(1.f, board.Parent()->Size()._y / board.Size()._y);
    board.SetScale({scale, scale, 1});
    view._optionsContainer->Owner().SetScale(board.Scale());
}

void SortingBehavior::PopulateOptions(const std::vector<std::string>& keys)
{
    std::vector<int> order(keys.size());
    std::iota(order.begin(), order.end(), 0);
    // The button can only be used after a drag, so the words must not be sorted from the beginning.
    do
        Shuffle(order);
    while (order.size() > 1 && std::ranges::is_sorted(order));
    for (const int correctIndex : order) {
        const int position = int(_words.size());
        Object& place = Copy(*_sortingTemplateView._placeTemplate, &_sortingTemplateView._places->Owner());
        place.GetBelow<Text>()->SetText(std::to_string(position + 1));

        Word& word = InstantiateSortingOption();
        word.OptionKey = keys[size_t(correctIndex)];
        word.CorrectIndex = correctIndex;
        word.Populate(position, Metadata().GetAudible(word.OptionKey)._letters);
        word.SetColor(_normalColor);
    }
}

SortingOptionBehavior& SortingBehavior::InstantiateSortingOption()
{
    const SortingTemplateView& view = _sortingTemplateView;
    const Ref<Word> word = Copy(*view._optionTemplate, &view._optionsContainer->Owner()).Get<Word>();
    word->OnClick = [](IActivityOption& tapped) { tapped.PlayOptionAudio(nullptr); };
    DragHandler& handle = word->Handle();
    handle.OnDragBegin.Add(this, [this](DragHandler&) { SetWordsInteractivity(false, 0.9f); });
    handle.OnDragging.Add(this, [this, word](DragHandler&, Object* over) { OnDrag(*word, over); });
    handle.OnDragEnd.Add(this, [this, word](DragHandler&, Object& over) { Start(OnDragEnd(word, WordOf(&over))); });
    handle.OnOutOfScreen.Add(this, [this](DragHandler&) { SetWordsInteractivity(true, 1); });
    _words.push_back(word);
    ActivityOptions().push_back(word.Get());
    return *word;
}

// ---- dragging ----

void SortingBehavior::OnDrag(Word& dragged, Object* underFinger)
{
    if (Word* other = WordOf(underFinger); other && other != &dragged && !dragged.IsSwapping())
        Swap(dragged, *other);
}

Routine SortingBehavior::OnDragEnd(Ref<Word> dragged, Ref<Word> below)
{
    // A quick finger may arrive before the last swap is over: the word still gets the place where it was dropped.
    const bool owesSwap = below && below.Get() != dragged.Get() && !dragged->IsSwappingWith(*below);
    _sortingTemplateView._submitButton->SetUsable(false);
    co_await EndOfFrame();
    dragged->SetInteractivity(false, 1);
    if (owesSwap) {
        co_await Until([&dragged] { return !dragged->IsSwapping(); });
        Swap(*dragged, *below);
    }
    dragged->Handle().GlideBack();
    co_await Seconds(0.25f);
    SetWordsInteractivity(true, 1);
    _sortingTemplateView._submitButton->SetUsable(true);
    WayOn::SetOpen(_sortingTemplateView._submitButton->Owner(),
                   ConfigParams().IsFeedbackAllowed() && ValidateSortingOrder(false));
    Tween::Punch(_sortingTemplateView._submitButton->Owner(), 0.2f, 1, 3);
}

void SortingBehavior::Swap(Word& dragged, Word& other)
{
    dragged.Start(dragged.SwapDraggedObject(&other));
    AudioManager::instance()->PlaySequentialSFX(nullptr, {_sortingSoundEffect});
}

void SortingBehavior::SetWordsInteractivity(bool takeTouches, float opacity)
{
    for (const Ref<Word>& word : _words)
        word->SetInteractivity(takeTouches, opacity);
}

// ---- checking ----

/// Once the Submit button can be used, the hint shows the button together with the words. In an assessment, a hint that
/// showed only the button would reveal that all words are in place.
HintSequence SortingBehavior::GetHints()
{
    HintSequence hints = AbstractTemplateBehaviour::GetHints();
    const Button& submit = *_sortingTemplateView._submitButton;
    if (!hints._hints.empty() && submit.IsUsable())
        hints._hints[0]._points.push_back(Hint::FromComponent(submit.Owner())._points[0]);
    return hints;
}

void SortingBehavior::OnSubmitButtonClick()
{
    SetUIInteractivity(false);
    _isSubmitted = true;
}

Routine SortingBehavior::AskUntilAnswered()
{
    for (;;) {
        co_await Until([this] { return _isSubmitted; });
        _isSubmitted = false;
        const bool isRight = ValidateSortingOrder(ConfigParams().IsFeedbackAllowed());
        ++Progress().TotalAttempts();
        const bool wasLastTry = Progress().TotalAttempts() >= ConfigParams().allowedAttempts;
        if (isRight || wasLastTry || !ConfigParams().IsFeedbackAllowed())
            ClosePage(isRight);
        if (!ConfigParams().IsFeedbackAllowed())
            co_return;
        if (isRight) {
            Start(SayRight());
            co_await Seconds(TemplatesCommonData()._transitionDelay);
            co_return;
        }

        Start(SayWrong());
        co_await Seconds(0.5f);
        if (wasLastTry)
            break;
        co_await SayTryAgain();
        ResetAllOptions();
        SetUIInteractivity(true);
    }
    co_await SortAllOptions();
}

bool SortingBehavior::ValidateSortingOrder(bool showColours)
{
    if (showColours)
        for (const Ref<Word>& word : _words) {
            const bool isInPlace = word->IsOptionOnRightPlace();
            word->SetColor(isInPlace ? _correctColor : _wrongColor);
            isInPlace ? Tween::Punch(word->Owner(), 0.05f) : Tween::Shake(word->Handle().Owner());
        }
    return std::ranges::all_of(_words, [](const Ref<Word>& word) { return word->IsOptionOnRightPlace(); });
}

void SortingBehavior::ResetAllOptions()
{
    for (const Ref<Word>& word : _words)
        word->SetColor(_normalColor);
    _sortingTemplateView._submitButton->SetUsable(false);
}

Routine SortingBehavior::SortAllOptions()
{
    co_await Seconds(2);
    std::ranges::sort(_words, {}, [](const Ref<Word>& word) { return word->CorrectIndex; });
    for (const Ref<Word>& word : _words) {
        word->Hide();
        word->Owner().MoveLast();
    }
    _sortingTemplateView._optionsContainer->_fit = Fit::None; // or it would shrink to the words that show
    _sortingTemplateView._optionsContainer->SwitchOn(true);
    co_await Seconds(0.5f);
    for (const Ref<Word>& word : _words) {
        word->Show();
        word->SetColor(_correctColor);
        Tween::Punch(word->Owner(), 0.05f);
        co_await Seconds(0.5f);
    }
    _sortingTemplateView._optionsContainer->_fit = Fit::Both;
}

/// Fades to the next page. The last page stays on the screen until the exercise is closed.
Routine SortingBehavior::LoadNextState()
{
    if (Progress().ActivePage + 1 == Progress().TotalPages)
        co_return;
    co_await FadeToNextPage(TemplatesCommonData()._transitionDelay);
    for (const Ref<Word>& word : std::exchange(_words, {}))
        word->Destroy();
    ActivityOptions().clear();
    for (Object& places = _sortingTemplateView._places->Owner(); places.ChildCount();)
        places.Child(0).Destroy();
}

}
