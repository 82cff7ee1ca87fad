#include "templates/letters_words/shape_end_letter/letter_shapes_behaviour.h"
#include "backend/services/metadata_service.h"
#include "content/activity/templates_common_data.h"
#include "content/activity/text_layout/text_in_layout.h"
#include "content/dragging/drag_handler.h"
#include "content/inputs/wrong_answers.h"
#include "content/themes/theme_behavior.h"
#include "content/themes/theme_color_target.h"
#include "core/extensions/collections.h"
#include "engine/scene/random.h"
#include "templates/letters_words/glyphs/letter_shape_option.h"

namespace shape_end_letter {

COMPONENT(LetterShapesBehaviour);

void LetterShapesBehaviour::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    Progress().TotalPages = int(ActivityInput()._inputs.size());
    for (const LetterShapeItem& page : ActivityInput()._inputs) {
        AddAudioFromKey(page._questionText);
        if (HasPictures())
            AddImageFromKey(page._questionText);
        AddAudioFromKey(page._correctOptionKey);
        for (const std::string& key : page._wrongOptionsKeys)
            AddAudioFromKey(key);
    }
}

void LetterShapesBehaviour::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    if (ThemeBehavior::Instance) // a theme colours all letters, the hidden ones too
        ThemeBehavior::Instance->OnThemeApplied.Add(this,
                                                    [this] { _view._questionTxLayout->HideTxtAtHiddenIndexes(); });
    _imageOption = TemplatesCommonData().InstantiateImageOption(*_view._imageContainer);
    _imageOption->OnClick = [this](IActivityOption&) { OnSoundButtonClick(); };
    Start(PlayPages());
}

Routine LetterShapesBehaviour::PlayPage()
{
    PopulateInput();
    PopulateOptions();
    if (ConfigParams().IsFeedbackAllowed()) {
        co_await PlayWithFeedback();
        co_await SayFeedback();
    } else {
        co_await NextDrop();
        ClosePage(_dropped->IsCorrect);
        FillGapWithoutFeedback();
    }
    co_await FadeToNextPage(TemplatesCommonData()._transitionDelay / 2);
}

// ---- a new page ----

void LetterShapesBehaviour::PopulateInput()
{
    _view._imageContainer->SetShown(HasPictures());
    if (HasPictures())
        _imageOption->PopulateFromKey(Page()._questionText);
    else {
        _view._questionTxLayout->Owner().Parent()->SetPosition({0, 50, 0});
        _view._optionsContainer->SetPosition({0, _view._optionsContainer->Position()._y, 0});
    }
    _view._questionTxLayout->ShowTxtInLayout(Metadata().GetAudible(Page()._questionText)._letters, Page()._index);
}

void LetterShapesBehaviour::PopulateOptions()
{
    std::vector<std::string> keys = WrongAnswers(Page()._wrongOptionsKeys, {Page()._correctOptionKey});
    const int right = Random::Whole(0, int(keys.size()) + 1);
    keys.insert(keys.begin() + right, Page()._correctOptionKey);
    SetOptionsLayout(keys.size());
    ActivityOptions().clear();
    for (size_t i = 0; i < keys.size(); ++i) {
        LetterShapeOption& card = *_letterShapeOptions[i];
        card.IsCorrect = int(i) == right;
        card.PopulateFromKey(keys[i], InTurn(_view._optionColors, i));
        card.Owner()._name = keys[i].c_str();
        card.Show();
        ActivityOptions().push_back(&card);
    }
}

/// Each card has a place of its own, which stays in the row while the card is away.
void LetterShapesBehaviour::SetOptionsLayout(size_t count)
{
    while (_letterShapeOptions.size() < count)
        InstantiateOption();
    for (size_t i = 0; i < _letterShapeOptions.size(); ++i)
        _letterShapeOptions[i]->Owner().Parent()->SetShown(i < count);
}

void LetterShapesBehaviour::InstantiateOption()
{
    Object& card = _view.InstantiateOption().Child(0);
    _letterShapeOptions.push_back(card.Get<LetterShapeOption>());
    _letterShapeOptions.back()->OnClick = [this](IActivityOption& option) { OnOptionClick(option); };
    card.Get<ThemeColorTarget>()->AddIndexToObjectId(int(_letterShapeOptions.size()));
    auto& drag = card.Add<DragHandler>();
    drag.Init(0, _view._dragZone.Get());
    drag.OnDragEnd.Add(this, [this](DragHandler& dragged, Object& over) { OnDragEnd(dragged, over); });
}

// ---- what the child does ----

void LetterShapesBehaviour::OnOptionClick(IActivityOption& card)
{
    SetUIInteractivity(false);
    card.PlayOptionAudio([this] { SetUIInteractivity(!_dropped); });
}

void LetterShapesBehaviour::OnDragEnd(DragHandler& card, Object& over)
{
    if (over.Tag() != "DropTarget" || _dropped)
        return card.GlideBack();
    SetUIInteractivity(false);
    _dropped = card.Get<LetterShapeOption>();
    _dropped->StateAnimationParams().SetParamsForAttempt();
    ++Progress().TotalAttempts();
    Progress().CorrectAttempts() += _dropped->IsCorrect;
    if (!_dropped->IsCorrect && ConfigParams().IsFeedbackAllowed())
        return card.GlideBack();
    card.ResetPosition();
    card.Hide();
}

Routine LetterShapesBehaviour::NextDrop()
{
    _dropped = nullptr;
    SetUIInteractivity(true);
    co_await Until([this] { return bool(_dropped); });
}

void LetterShapesBehaviour::FillGapWithoutFeedback()
{
    if (_dropped->IsCorrect)
        return _view._questionTxLayout->ShowHiddenTxt();
    const std::string* mapped = ActivityInput()._optionsTextMapping.Find(_dropped->OptionKey);
    _view._questionTxLayout->ForceSetText(Metadata().GetAudible(mapped ? *mapped : _dropped->OptionKey)._letters);
}

Routine LetterShapesBehaviour::PlayWithFeedback()
{
    for (;;) {
        co_await NextDrop();
        const bool wasLastTry = Progress().TotalAttempts() >= ConfigParams().allowedAttempts;
        if (_dropped->IsCorrect || wasLastTry)
            ClosePage(_dropped->IsCorrect);
        if (_dropped->IsCorrect)
            break;
        Start(SayWrong());
        co_await Seconds(0.5f);
        if (wasLastTry)
            co_return co_await HighlightTheCorrectAnswer();
        co_await SayTryAgain();
    }
    _view._questionTxLayout->ShowHiddenTxtWithColorTweek(_view._highlightColor);
    co_await SayRight();
    co_await SayWord(Page()._correctOptionKey);
}

Routine LetterShapesBehaviour::HighlightTheCorrectAnswer()
{
    const float delay = TemplatesCommonData()._transitionDelay;
    co_await Seconds(delay / 2);
    for (const Ref<IActivityOption>& card : ActivityOptions())
        if (card->IsCorrect) {
            card->StateAnimationParams().SetParamsForHighlighting();
            card->PlayCorrectState();
        }
    co_await SayWord(Page()._correctOptionKey);
    co_await Seconds(delay);
}

}
