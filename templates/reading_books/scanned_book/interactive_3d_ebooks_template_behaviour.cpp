#include "templates/reading_books/scanned_book/interactive_3d_ebooks_template_behaviour.h"
#include "backend/services/student_service.h"
#include "content/assets/remote_assets_resolver.h"
#include "core/extensions/strings.h"
#include "engine/storage/files.h"
#include "engine/ui/devices/hand.h"
#include "templates/reading_books/embedded/interactive_video_container.h"
#include "templates/reading_books/story_book/interactive_ebook_end_page.h"
#include <algorithm>
#include <cmath>

namespace ocr_book {

COMPONENT(Interactive3DEBooksTemplateBehaviour);

void Interactive3DEBooksTemplateBehaviour::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    static_cast<Interactive3DBooksOCRDataInput&>(_book) = ActivityInput();
    _book.MoveToActiveBucket();
    for (const std::string& cover : {_book.CoverPicture(), _book.EndPicture()})
        RemoteAssetsResolver().AddImage(_book.PictureAddress(cover));
    for (const Page& page : _book.pages) {
        RemoteAssetsResolver().AddImage(_book.PictureAddress(page.page));
        if (!Trimmed(page.audio).empty())
            RemoteAssetsResolver().AddAudio(_book.AudioAddress(page.audio));
    }
}

void Interactive3DEBooksTemplateBehaviour::OnDataResolved()
{
    const auto isHere = [this](const Page& page) { return Files::Exists(_book.PictureFile(page.page)); };
    if (std::ranges::none_of(_book.pages, isHere)) // the pictures are all that there is to read
        return OnContentDownloadFailed("KEY_DATA_ISSUE");
    AbstractTemplateBehaviour::OnDataResolved();
    // Don't set this in PrepareDownloadables(): the app would then download an instruction for each page, but this
    // template doesn't speak them.
    Progress().TotalPages = int(_book.pages.size());
    if (const auto& assigned = ConfigParams().deliverableContentData)
        _rating = assigned->_rating;
    _clientView->Opened.Add(this, [this] { startTime = Time::Now(); });
    _clientView->IconClicked.Add(this, [this](const std::string& id) { OnClickIcon(id); });
    _clientView->HeardToEnd.Add(this, [this] { NoteIfRead(); });
    _clientView->ReachedEnd.Add(this, [this] { OnEndPage(); });
    _endPage->_onPressFeedback = [this](int status) { OnPressFeedback(status); };
    _endPage->_onBookComplete = [this] { OnPressBookComplete(); };
    _endPage->_onPressBackButton = [this](story_book::EBOOK_CONTAINER) { OnPressBackButton(); };
    _clientView->Show();
    _clientView->LoadBook(_book);
}

bool Interactive3DEBooksTemplateBehaviour::IsWaitingForChild() const
{
    return _clientView->IsToBeTurned() && !Hand::IsCovered(Owner());
}

/// Points at the page that can be turned. While the cover is shown, no page can be turned, and the hints point at the
/// cover's buttons.
HintSequence Interactive3DEBooksTemplateBehaviour::GetHints()
{
    return _clientView->CanTurn(1) ? HintSequence().Add(_clientView->ShowTurn())
                                   : AbstractTemplateBehaviour::GetHints();
}

void Interactive3DEBooksTemplateBehaviour::OnClickIcon(std::string_view contentId)
{
    if (_embeddedContentWindow->Open(contentId, While(this, [this] { _clientView->HoldNarration(false); })))
        _clientView->HoldNarration(true);
}

/// Returns how many seconds the child must spend on the book. If the author hasn't changed the book tool's default,
/// five seconds for each page are enough.
static int MinimumTime(const Book& book)
{
    constexpr int EnoughForAPage = 5;
    const bool isChosen = book._ebookMinimumTime != Interactive3DBooksOCRDataInput()._ebookMinimumTime;
    return isChosen ? book._ebookMinimumTime
                    : std::min(book._ebookMinimumTime, EnoughForAPage * int(book.pages.size()));
}

/// True if the child has read long enough. From then on the book counts, even if the child leaves.
bool Interactive3DEBooksTemplateBehaviour::NoteIfRead()
{
    const bool isRead = GetTimeSpentOnBook() > MinimumTime(_book);
    if (isRead)
        NoteDone();
    return isRead;
}

void Interactive3DEBooksTemplateBehaviour::OnEndPage()
{
    _endPage->Populate(NoteIfRead(), _rating, _book.PictureAddress(_book.EndPicture()));
}

void Interactive3DEBooksTemplateBehaviour::OnPressReturn()
{
    if (_isStamped) // the child has finished the book, and the result is about to appear
        return;
    _endPage->Hide();
    _clientView->ReturnToLastPage();
}

void Interactive3DEBooksTemplateBehaviour::OnPressFeedback(int status)
{
    _rating = status;
    const auto& assigned = ConfigParams().deliverableContentData;
    School().PutGuidedReadingContentFeedback(std::llround(GetTimeSpentOnBook()), status,
                                             assigned ? assigned->_payload : OpaqueJson());
}

void Interactive3DEBooksTemplateBehaviour::OnPressBookComplete()
{
    constexpr float RESULT_WAIT_TIME = 3;
    _isStamped = true;
    After(RESULT_WAIT_TIME, [this] { ShowResult(); });
}

/// The book also counts as read if the child leaves it on the last page after enough time. Children don't notice that
/// an end page follows.
void Interactive3DEBooksTemplateBehaviour::NoteIfLeftAtEnd()
{
    if (_clientView->IsOnLastPage() && !_clientView->IsReadAloud())
        NoteIfRead();
}

void Interactive3DEBooksTemplateBehaviour::OnPressBackButton()
{
    NoteIfLeftAtEnd();
    Leave();
}

}
