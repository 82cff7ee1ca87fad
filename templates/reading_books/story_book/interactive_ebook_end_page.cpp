#include "templates/reading_books/story_book/interactive_ebook_end_page.h"
#include "content/header/templates_hud.h"
#include "core/pictures/image_cache.h"
#include "engine/sound/speaker.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/hand.h"
#include <utility>

namespace story_book {

COMPONENT(InteractiveEbookEndPage);

void InteractiveEbookEndPage::Populate(bool wasLongEnough, int earlierRating, std::string_view pictureUrl)
{
    _wasLongEnough = wasLongEnough;
    _isRated = wasLongEnough && earlierRating != 0;
    Show();
    _endPageMessage->SetText(wasLongEnough ? "KEY_BOOK_MSG_2" : "KEY_BOOK_MSG_1");
    _voice->PlayClip(wasLongEnough ? _wasItGood : _readAgain);
    _completeButton->SetUsable(wasLongEnough && !_bookCompleteStamp->IsOn());
    for (const Ref<Button>& thumb : {_likeButton, _dislikeButton})
        thumb->SetUsable(wasLongEnough && earlierRating == 0);
    for (const Ref<Object>& part : _longEnough)
        part->SetShown(wasLongEnough);
    _tooShort->SetShown(!wasLongEnough);
    ShowRating(earlierRating);
    if (!pictureUrl.empty())
        _endImage->LoadImage(pictureUrl);
    _hud->Populate([this](HudEvent event) {
        if (event == HudEvent::BACK)
            _onPressBackButton(EBOOK_CONTAINER::END_PAGE);
    });
}

void InteractiveEbookEndPage::ShowRating(int rating)
{
    _likeChosen->SetShown(rating != 0 && rating != -1);
    _dislikeChosen->SetShown(rating == -1);
}

// ---- when the child doesn't know what to do ----

const Button& InteractiveEbookEndPage::WayOn() const
{
    return _wasLongEnough ? *_completeButton : *_tooShort->GetBelow<Button>();
}

void InteractiveEbookEndPage::SayTask() { _voice->PlayClip(_wasLongEnough ? _sayThatItIsRead : _readAgain); }

bool InteractiveEbookEndPage::IsWaitingForChild() const
{
    return IsShown() && WayOn().IsUsable() && Hand::CanReach(WayOn().Owner());
}

HintSequence InteractiveEbookEndPage::GetHints() { return HintSequence().Add(Hint::FromComponent(WayOn().Owner())); }

// ---- the child presses a button ----

void InteractiveEbookEndPage::OnPressComplete()
{
    _completeButton->SetUsable(false);
    _bookCompleteStamp->Show();
    _onBookComplete();
}

void InteractiveEbookEndPage::OnPressFeedback(int status)
{
    if (std::exchange(_isRated, true)) // a second tap on the chosen thumb doesn't count
        return;
    const bool likes = STUDENT_FEEDBACK(status) != STUDENT_FEEDBACK::DISLIKE;
    (likes ? _dislikeButton : _likeButton)->SetUsable(false);
    ShowRating(likes ? 1 : -1);
    _onPressFeedback(likes ? 1 : -1);
}

}
