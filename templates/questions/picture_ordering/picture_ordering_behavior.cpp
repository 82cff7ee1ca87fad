#include "templates/questions/picture_ordering/picture_ordering_behavior.h"
#include "backend/services/metadata_service.h"
#include "content/activity/options/missing_picture.h"
#include "content/activity/question_text.h"
#include "content/activity/templates_common_data.h"
#include "content/dragging/drag_handler.h"
#include "core/extensions/collections.h"
#include "core/pictures/image_cache.h"
#include "engine/scene/screen.h"
#include "engine/ui/button.h"
#include "templates/questions/picture_ordering/picture_ordering_card.h"
#include "templates/questions/picture_ordering/picture_ordering_view.h"

namespace picture_ordering {

COMPONENT(PictureOrderingBehavior);

using Card = Ref<PictureOrderingCard>;

void PictureOrderingBehavior::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    Progress().TotalPages = int(ActivityInput()._inputItems.size());
    for (const SortingInputItem& page : ActivityInput()._inputItems)
        for (const std::string& key : page._sortingOptions)
            AddAudioAndImageFromKey(key);
}

void PictureOrderingBehavior::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    CreateView();
    Start(PlayPages());
}

void PictureOrderingBehavior::CreateView()
{
    _activeView = Screen::IsWide() ? _mobileView : _tabView;
    _activeView->Show();
}

Routine PictureOrderingBehavior::PlayPage()
{
    const std::vector<std::string>& keys = ActivityInput()._inputItems.at(PageIndex())._sortingOptions;
    PopulateImageCards(keys);
    PopulatePictures(Shuffled(keys));
    if (ConfigParams().IsFeedbackAllowed())
        FetchVoicesAhead({});
    co_await AskUntilAnswered();
    co_await SayFeedback();
    co_await LoadNextState();
}

void PictureOrderingBehavior::PopulateImageCards(const std::vector<std::string>& keys)
{
    for (size_t i = 0; i < keys.size(); ++i)
        _activeView->InstantiateOrderingCard(i).ImageKey = keys[i];
}

void PictureOrderingBehavior::PopulatePictures(const std::vector<std::string>& keys)
{
    for (size_t i = 0; i < keys.size(); ++i) {
        DragHandler& picture = _activeView->InstantiateImage(i);
        picture.Owner()._name = Name(keys[i]);
        const AudibleTextInfo word = Metadata().GetAudible(keys[i]);
        if (ImageCache& shown = *picture.Owner().GetBelow<ImageCache>(); !ShowTextIfNoPicture(word, shown))
            shown.LoadImage(word.GetImageUrl());
        picture.Init(int(i), &Owner());
        picture.OnDragEnd.Add(this, [this](DragHandler& dropped, Object& over) { OnDragEnd(dropped, over); });
        picture.Get<Button>()->_click.Add(this, [this, key = keys[i]] {
            QuestionText::SayAfterTask(*this, [this, key] { PlayWordAudio(key, true); });
        });
    }
}

// ---- filling the row ----

void PictureOrderingBehavior::OnDragEnd(DragHandler& picture, Object& underFinger)
{
    if (underFinger.Tag() != Name("DropTarget"))
        return picture.GlideBack();
    underFinger.GetAbove<PictureOrderingCard>()->Take(picture);
    PlayDropEffect(underFinger);
    _hasDropped = true;
}

void PictureOrderingBehavior::PlayDropEffect(Object& target)
{
    PlayAudioFromClip(TemplatesCommonData()._tracingSFX, nullptr);
    Tween::Punch(target, 0.2f, 0.5f, 1, 1);
}

Routine PictureOrderingBehavior::AwaitFullRow()
{
    do {
        _activeView->SetImagesInteractivity(true);
        co_await Until([this] { return _hasDropped; });
        _hasDropped = false;
        if (std::ranges::all_of(_activeView->Cards(), [](const Card& card) { return card->IsCorrect(); }))
            ClosePage(true);
        _activeView->SetImagesInteractivity(false);
        co_await Seconds(TemplatesCommonData()._transitionDelay / 4);
    } while (!std::ranges::all_of(_activeView->Cards(), [](const Card& card) { return card->IsFilled(); }));
}

// ---- judging ----

Routine PictureOrderingBehavior::AskUntilAnswered()
{
    for (;;) {
        co_await AwaitFullRow();
        SetUIInteractivity(false);
        const bool isRight = FillingValidation();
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

        Start(wasLastTry ? SayWrong() : SayTryAgain());
        co_await EmptyWrongCards();
        if (wasLastTry)
            break;
        SetUIInteractivity(true);
    }
    co_await SortAllOptions();
}

bool PictureOrderingBehavior::FillingValidation()
{
    bool isRight = true;
    for (const Card& card : _activeView->Cards())
        isRight &= card->Verify(ConfigParams().IsFeedbackAllowed());
    ++Progress().TotalAttempts();
    return isRight;
}

Routine PictureOrderingBehavior::EmptyWrongCards()
{
    for (const Card& card : _activeView->Cards())
        if (!card->IsCorrect())
            card->Shake();
    co_await Seconds(TemplatesCommonData()._transitionDelay);
    for (const Card& card : _activeView->Cards())
        if (!card->IsCorrect())
            card->Reset();
}

Routine PictureOrderingBehavior::SortAllOptions()
{
    co_await Seconds(2);
    for (const Card& card : _activeView->Cards()) {
        DragHandler* picture = card->IsCorrect() ? nullptr : _activeView->LooseImage(card->ImageKey);
        if (!picture)
            continue;
        card->Take(*picture);
        PlayDropEffect(card->DropTarget());
        card->Verify(true);
        co_await Seconds(TemplatesCommonData()._transitionDelay);
    }
}

/// Fades to the next page. The last page stays on the screen until the exercise is closed.
Routine PictureOrderingBehavior::LoadNextState()
{
    if (Progress().ActivePage + 1 == Progress().TotalPages)
        co_return;
    co_await FadeToNextPage(TemplatesCommonData()._transitionDelay);
    _activeView->Reset();
}

}
