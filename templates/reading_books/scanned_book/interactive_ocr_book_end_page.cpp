#include "templates/reading_books/scanned_book/interactive_ocr_book_end_page.h"
#include "core/arabic/rtl_text.h"
#include "core/pictures/image_cache.h"
#include "engine/draw/graphic.h"
#include "engine/ui/button.h"

namespace ocr_book {

COMPONENT(InteractiveOCRbookEndPage);

/// A thumb that was chosen stays bright.
static void ShowThumb(Button& thumb, bool isChosen)
{
    thumb.Owner().Find("Chosen")->SetShown(isChosen);
    thumb.Owner().Find("Icon")->Get<Graphic>()->SetOpacity(isChosen || thumb._usable ? 1 : 0.35f);
}

void InteractiveOCRbookEndPage::Populate(bool wasLongEnough, int earlierRating, std::string_view pictureUrl)
{
    _endPageMessage->SetText(wasLongEnough ? "KEY_BOOK_MSG_2" : "KEY_BOOK_MSG_1");
    _completeButton->SetUsable(wasLongEnough);
    for (const Ref<Button>& thumb : {_likeButton, _dislikeButton})
        thumb->SetUsable(wasLongEnough && earlierRating == 0);
    ShowRating(earlierRating);
    _endImage->LoadImage(pictureUrl);
}

void InteractiveOCRbookEndPage::ShowRating(int rating)
{
    ShowThumb(*_likeButton, rating != 0 && rating != -1);
    ShowThumb(*_dislikeButton, rating == -1);
}

void InteractiveOCRbookEndPage::OnPressComplete()
{
    _completeButton->SetUsable(false);
    _returnButton->SetUsable(false);
    _bookCompleteStamp->Show();
    Completed.Raise();
}

void InteractiveOCRbookEndPage::OnPressFeedback(int status)
{
    (status ? _dislikeButton : _likeButton)->SetUsable(false);
    ShowRating(status ? 1 : -1);
    Rated.Raise(status ? 1 : -1);
}

}
