#include "templates/reading_books/story_book/ib_template_behaviour.h"
#include "backend/services/metadata_service.h"
#include "backend/services/student_service.h"
#include "core/audio/audio_manager.h"
#include "core/pictures/image_download_handler.h"
#include "engine/sound/speaker.h"
#include "engine/sound/speech.h"
#include "engine/ui/canvas.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/input.h"
#include "templates/reading_books/embedded/interactive_video_container.h"
#include "templates/reading_books/page_curl/interactive_ebook_auto_flip.h"
#include "templates/reading_books/page_curl/interactive_ebook_controller.h"
#include "templates/reading_books/story_book/ib_editor_utils.h"
#include "templates/reading_books/story_book/ib_highlighter.h"
#include "templates/reading_books/story_book/interactive_ebook_cover_page.h"
#include "templates/reading_books/story_book/interactive_ebook_end_page.h"
#include "templates/reading_books/story_book/interactive_ebook_hud.h"
#include <algorithm>
#include <cmath>

namespace story_book {

COMPONENT(IBTemplateBehaviour);

using EbookCurl::FLIP_MODE;
using namespace IBEditorUtils;

constexpr float HIGHLIGHT_WAIT_TIME = 0.1f, END_PAGE_WAIT_TIME = 0.5f, RESULT_WAIT_TIME = 3;

// ---- building the book ----

void IBTemplateBehaviour::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    const InteractiveEbooksInput& input = ActivityInput();
    const auto* book =
        dynamic_cast<const InteractiveEbooksEditorData*>(Metadata().GetProductionToolsData(input._ebookPages));
    if (!book)
        return;
    _ebookPagesData = book->_ebookPages;
    _pageSetup = {book->_screenHeight, EBOOK_UI_TYPE(input._viewType) == EBOOK_UI_TYPE::TWO_PAGE,
                  [this](std::string_view contentId) { OnClickIcon(contentId); }};

    AddImageFromFileName(GetImageFile(input._coverPageImage));
    AddImageFromFileName(GetImageFile(input._endPageImage));
    for (const IEbookPaper& page : _ebookPagesData) {
        AddImageFromFileName(GetImageFile(page._image));
        for (const IEbookLineData& line : page._lineData)
            AddAudioFromFileName(GetAudioFile(line._audioFile));
    }
}

bool IBTemplateBehaviour::CanMissFiles() const
{
    return std::ranges::any_of(_ebookPagesData, [](const IEbookPaper& page) {
        return !page._lineData.empty() || ImageDownloadHandler::IsOnDisk(GetImageUrl(page._image));
    });
}

static std::vector<IEbookPaper> PicturesBesideTexts(const std::vector<IEbookPaper>& authored)
{
    std::vector<IEbookPaper> pages;
    for (const IEbookPaper& page : authored) {
        pages.push_back({page._image, {}, page._contentDetails});
        pages.push_back({{}, page._lineData, {}});
    }
    return pages;
}

static bool HasVoice(const std::vector<IEbookPaper>& pages)
{
    return std::ranges::any_of(pages, [](const IEbookPaper& page) {
        return std::ranges::any_of(page._lineData, [](const IEbookLineData& line) { return !line._audioFile.empty(); });
    });
}

void IBTemplateBehaviour::OnDataResolved()
{
    const InteractiveEbooksInput& input = ActivityInput();
    std::vector<IEbookPaper> pages =
        _pageSetup._stacksParagraphs ? PicturesBesideTexts(_ebookPagesData) : _ebookPagesData;
    if (pages.empty())
        return OnContentDownloadFailed("KEY_DATA_ISSUE");
    pages.resize(pages.size() + pages.size() % 2); // a single last page faces a blank one

    AbstractTemplateBehaviour::OnDataResolved();
    HideBackground();
    _openedAt = Time::Now();
    if (const auto& assigned = ConfigParams().deliverableContentData)
        _rating = assigned->_rating;

    for (IEbookPaper& page : pages)
        _pages.emplace_back(&MakePage("Paper" + std::to_string(_pages.size())))->paperData = std::move(page);
    BindBook();
    ConnectControls();
    const bool canListen = input._listeningModeEnabled == 1 && HasVoice(_ebookPagesData);
    _coverPage->Populate(Content()._contentName, canListen, GetImageUrl(input._coverPageImage));
    FillPagesNearby();
}

IBTemplatePaper& IBTemplateBehaviour::MakePage(std::string name)
{
    Object& page = Copy(*_pagePrefab, &_ebookController->Owner());
    page._name = Name(name);
    return *page.Get<IBTemplatePaper>();
}

/// Puts the pages on the two sides of papers. The first and the last paper can't be turned, and their outer sides are
/// blank.
void IBTemplateBehaviour::BindBook()
{
    std::vector<Ref<Object>> sides{&MakePage("SampleCover").Owner()};
    for (size_t page = _pages.size(); page-- > 0;)
        sides.push_back(&_pages[page]->Owner());
    sides.push_back(&MakePage("SampleEnd").Owner());

    _bookCanvas->Show();
    for (size_t side = 0; side < sides.size(); side += 2)
        _ebookController->papers.push_back({sides[side], sides[side + 1]});
    _ebookController->StartFlippingPaper = 1;
    _ebookController->EndFlippingPaper = SpreadCount() - 1;
    _ebookController->SetCurrentPaper(SpreadCount());
}

void IBTemplateBehaviour::ConnectControls()
{
    _ebookController->_onFlipNotPossible = [this] { PageFlippingNotPossible(); };
    _ebookController->_onFlipPage = [this](FLIP_MODE mode) { OnFlipPageCallback(mode); };
    _ebookController->_onBookTap = [this] { _hud->AnimateHUD(); };
    _ebookController->_FlipStarted = [this] { OnPageFlipStarted(); };
    _highlighter->ReadToEnd.Add(this, [this] {
        if (IsLastPage())
            NoteIfRead();
    });
    _hud->SetUpHUD(SpreadCount(), [this](FLIP_MODE mode) { OnTurnPageUsingSlider(mode); }, [this] { OnPressQuit(); });
    _coverPage->_onPressMode = [this](EBOOK_MODE mode) { OnPressModeSelect(mode); };
    _coverPage->_onPressBackButton = [this](EBOOK_CONTAINER container) { OnPressBackButton(container); };
    _endPage->_onPressBackButton = _coverPage->_onPressBackButton;
    _endPage->_onBookComplete = [this] { OnPressBookComplete(); };
    _endPage->_onPressFeedback = [this](int status) { OnPressFeedback(status); };
}

// ---- the open pages ----

std::vector<Ref<IBTemplatePaper>> IBTemplateBehaviour::GetOpenPages() const
{
    const size_t right = 2 * size_t(_currentPageIndex - 1);
    return {_pages[right], _pages[right + 1]};
}

/// Loads the pictures of the open pages, and of three pages before and after them. Releases all other pictures.
void IBTemplateBehaviour::FillPagesNearby()
{
    const int right = 2 * (_currentPageIndex - 1);
    for (int page = 0; page < int(_pages.size()); ++page)
        if (page >= right - 3 && page <= right + 4)
            _pages[size_t(page)]->Populate(_pageSetup);
        else
            _pages[size_t(page)]->Clear();
}

void IBTemplateBehaviour::SetupCurrentPage()
{
    _hud->UpdateSliderUI(_currentPageIndex);
    for (const Ref<IBTemplatePaper>& page : GetOpenPages())
        page->ShowParaGraph();
    if (_modeSelectedByUser != EBOOK_MODE::READING_MODE_WITH_AUDIO)
        return;
    _highlighter->PrepareHighlightData(GetOpenPages());
    _hud->SetPlayPauseInteractivity(_highlighter->HasLines());
    if (_hud->HasPlayerPausedExplicitly())
        return;
    _highlighter->PlayHighlighter(HIGHLIGHT_WAIT_TIME);
    if (_embeddedContentWindow->IsOpen()) // its icon was tapped while the page was turning
        _highlighter->PauseHighlighter();
}

void IBTemplateBehaviour::OnPressModeSelect(EBOOK_MODE mode)
{
    _modeSelectedByUser = mode;
    _chosenAt = Time::Now();
    _hud->Show();
    _hud->ModeSelected(mode);
    SetupCurrentPage();
}

// ---- when the child doesn't know what to do ----

void IBTemplateBehaviour::SayTask() { PlayAnyway(*Get<Speaker>(), Get<Speaker>()->GetClip()); }

bool IBTemplateBehaviour::IsWaitingForChild() const
{
    return !_highlighter->IsPlaying() && Hand::CanReach(_ebookController->Owner());
}

bool IBTemplateBehaviour::IsSilent() const { return !_highlighter->HasLines() || _hud->HasPlayerPausedExplicitly(); }

float IBTemplateBehaviour::Patience() const
{
    constexpr float ToRead = 30, ToLook = 10, AtOnce = 2;
    if (IsSilent())
        return ToRead;
    return _hasTurned && !IsLastPage() ? ToLook : AtOnce; // children don't expect anything behind the last page
}

/// Returns true if the child reads without the voice. On the first page, a finger must be on the words: otherwise the
/// child may not know what to do.
bool IBTemplateBehaviour::IsReadAlone() const
{
    if (_modeSelectedByUser == EBOOK_MODE::NONE || !IsSilent())
        return false;
    return _hasTurned || std::ranges::any_of(GetOpenPages(), [](const Ref<IBTemplatePaper>& page) {
               return page->HasWordsAt(Input::Pointer()._position);
           });
}

float IBTemplateBehaviour::TimeToRead() const
{
    constexpr float ToLook = 30, ForAWord = 5; // seconds; a beginner needs five for a word
    size_t words = 0;
    for (const Ref<IBTemplatePaper>& page : GetOpenPages())
        words += page->WordCount();
    return words ? std::max(ToLook, ForAWord * float(words)) : 0;
}

HintSequence IBTemplateBehaviour::GetHints()
{
    const std::vector<Ref<IBTemplatePaper>> open = GetOpenPages();
    return HintSequence().Add(Hint::FromComponents({&open[1]->Owner(), &open[0]->Owner()}));
}

// ---- turning ----

void IBTemplateBehaviour::OnPageFlipStarted()
{
    // Stop the voice that asks the child to turn the page. After a useless tap, the next page's voice couldn't
    // interrupt that voice.
    Get<Speaker>()->Stop();
    for (const Ref<IBTemplatePaper>& page : _pages)
        page->HideParagraph();
}

void IBTemplateBehaviour::OnFlipPageCallback(FLIP_MODE mode)
{
    _hasTurned = true;
    _currentPageIndex += mode == FLIP_MODE::LeftToRight ? 1 : -1;
    FillPagesNearby();
    AudioManager::instance()->PlayPrimarySFXSound(_pageFlip);
    SetupCurrentPage();
}

void IBTemplateBehaviour::OnTurnPageUsingSlider(FLIP_MODE mode)
{
    if (_ebookController->IsTurning())
        return;
    if (_ebookController->CanTurn(mode))
        OnPageFlipStarted();
    auto& autoFlip = *_ebookController->Get<EbookCurl::InteractiveEbookAutoFlip>();
    mode == FLIP_MODE::LeftToRight ? autoFlip.FlipLeftPage() : autoFlip.FlipRightPage();
}

void IBTemplateBehaviour::PageFlippingNotPossible()
{
    if (!IsLastPage() || _endPageWait)
        return;
    // This voice asks the child to turn the page, and the end page's voice wouldn't interrupt it.
    Get<Speaker>()->Stop();
    _endPageWait = After(END_PAGE_WAIT_TIME, [this] { ShowEndPage(); });
}

// ---- an activity on a page ----

void IBTemplateBehaviour::OnClickIcon(std::string_view contentId)
{
    const auto closed = While(this, [this] {
        SetBookInteractive(true);
        _highlighter->ResumeHighlighter();
    });
    if (!_embeddedContentWindow->Open(contentId, closed))
        return;
    AudioManager::instance()->PlayPrimarySFXSound(_onPopupClick);
    _highlighter->PauseHighlighter();
    SetBookInteractive(false);
}

void IBTemplateBehaviour::SetBookInteractive(bool value)
{
    _hud->SetInteractivity(value);
    _hud->Get<CanvasGroup>()->SetOpacity(value ? 1 : 0); // the window has its own buttons at the same places
    _ebookController->interactable = value;
}

// ---- the end ----

float IBTemplateBehaviour::GetTimeSpentOnBook() const { return float(Time::Now() - _openedAt); }

/// True if the child has read long enough. From then on the book counts, even if the child leaves.
bool IBTemplateBehaviour::NoteIfRead()
{
    const bool isRead = GetTimeSpentOnBook() > float(ActivityInput()._ebookMinimumTime);
    if (isRead)
        NoteDone();
    return isRead;
}

void IBTemplateBehaviour::ShowEndPage()
{
    _endPageWait = {};
    if (!IsLastPage() || _ebookController->IsTurning() || _embeddedContentWindow->IsOpen())
        return; // the child has turned to something else
    _highlighter->StopHighlighter();
    _endPage->Populate(NoteIfRead(), _rating, GetImageUrl(ActivityInput()._endPageImage));
}

void IBTemplateBehaviour::OnPressFeedback(int status)
{
    _rating = status;
    const auto& assigned = ConfigParams().deliverableContentData;
    School().PutGuidedReadingContentFeedback(std::llrint(GetTimeSpentOnBook()), status,
                                             assigned ? assigned->_payload : OpaqueJson());
}

void IBTemplateBehaviour::OnPressBookComplete()
{
    After(RESULT_WAIT_TIME, [this] {
        _endPage->Hide();
        _embeddedContentWindow->Close();
        _highlighter->StopHighlighter();
        SetBookInteractive(false);
        ShowResult();
    });
}

void IBTemplateBehaviour::OnPressBackButton(EBOOK_CONTAINER container)
{
    AudioManager::instance()->StopVoSound();
    if (container == EBOOK_CONTAINER::COVER_PAGE)
        OnPressQuit();
    else
        _endPage->Hide();
}

/// Called when the child leaves the book or the app. The book counts as read if the last page is open, no voice is
/// reading, and the child has read long enough.
void IBTemplateBehaviour::NoteIfLeftAtEnd()
{
    const double reading = Time::Now() - _chosenAt;
    if (IsLastPage() && !_highlighter->IsPlaying() && reading > ActivityInput()._ebookMinimumTime)
        NoteDone();
}

void IBTemplateBehaviour::OnPressQuit()
{
    NoteIfLeftAtEnd();
    _highlighter->StopHighlighter();
    Leave();
}

}
