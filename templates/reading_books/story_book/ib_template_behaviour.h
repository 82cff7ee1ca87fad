#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/inputs/reading_books_inputs.h"
#include "engine/scene/needed.h"
#include "templates/reading_books/page_curl/fold.h"
#include "templates/reading_books/story_book/ib_enumerations.h"
#include "templates/reading_books/story_book/ib_template_paper.h"
#include <cmath>

class InteractiveVideoContainer;
namespace EbookCurl {
class InteractiveEbookController;
}

namespace story_book {

class IBHighlighter;
class InteractiveEbookCoverPage;
class InteractiveEbookEndPage;
class InteractiveEbookHUD;

/// Plays a picture book, from the cover to the end page. The pages curl when they turn. The InteractiveEbookController
/// turns the papers, and numbers them in the order of an English book. An Arabic book is read in the opposite order, so
/// its first page is on the last paper.
class IBTemplateBehaviour final : public AbstractTemplateBehaviour<InteractiveEbooksInput> {
public:
    int GetCurrentPageIndex() const { return _currentPageIndex; } // the open spread (two pages), counted from 1
    bool IsLastPage() const { return _currentPageIndex == SpreadCount(); }
    const std::vector<Ref<IBTemplatePaper>>& GetPages() const { return _pages; } // in reading order
    std::vector<Ref<IBTemplatePaper>> GetOpenPages() const;                      // the right page first
    float GetTimeSpentOnBook() const;

    void OnClickIcon(std::string_view contentId);

private:
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    bool CanMissFiles() const override; // true if at least one page can be shown without the missing files
    void ShowHeader() override {}
    void OnPause() override { NoteIfLeftAtEnd(); }
    void SayTask() override; // tells the child to turn the page
    bool IsWaitingForChild() const override;
    float Patience() const override;
    bool IsSilent() const;
    bool IsReadAlone() const override;
    float TimeToRead() const override;
    int CurrentStep() const override { return _modeSelectedByUser == EBOOK_MODE::NONE ? 0 : _currentPageIndex; }
    HintSequence GetHints() override;

    int SpreadCount() const { return int(_pages.size()) / 2; }
    IBTemplatePaper& MakePage(std::string name);
    void BindBook();
    void ConnectControls();
    void FillPagesNearby();
    void SetupCurrentPage();

    void OnPressModeSelect(EBOOK_MODE mode);
    void OnPageFlipStarted();
    void OnFlipPageCallback(EbookCurl::FLIP_MODE mode);
    void OnTurnPageUsingSlider(EbookCurl::FLIP_MODE mode);
    void PageFlippingNotPossible();
    void SetBookInteractive(bool value);

    bool NoteIfRead();
    void NoteIfLeftAtEnd();
    void ShowEndPage();
    void OnPressFeedback(int status);
    void OnPressBookComplete();
    void OnPressBackButton(EBOOK_CONTAINER container);
    void OnPressQuit();

    Needed<Object> _bookCanvas;
    Needed<EbookCurl::InteractiveEbookController> _ebookController;
    Needed<Object> _pagePrefab;
    Needed<InteractiveEbookHUD> _hud;
    Needed<IBHighlighter> _highlighter;
    Needed<InteractiveEbookCoverPage> _coverPage;
    Needed<InteractiveEbookEndPage> _endPage;
    Needed<InteractiveVideoContainer> _embeddedContentWindow;
    Clip _pageFlip, _onPopupClick;

    std::vector<IEbookPaper> _ebookPagesData; // the pages as the author has made them
    PageSetup _pageSetup;
    std::vector<Ref<IBTemplatePaper>> _pages;
    int _currentPageIndex = 1;
    EBOOK_MODE _modeSelectedByUser = EBOOK_MODE::NONE;
    bool _hasTurned = false;
    double _openedAt = 0, _chosenAt = INFINITY; // when the cover appeared, and when the child left it
    int _rating = 0;
    Ref<Job> _endPageWait;

    DESCRIBE(IBTemplateBehaviour, AbstractTemplateBehaviour, _bookCanvas, _ebookController, _pagePrefab, _hud,
             _highlighter, _coverPage, _endPage, _embeddedContentWindow, _pageFlip, _onPopupClick)
};

}
