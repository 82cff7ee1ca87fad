#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "engine/scene/needed.h"
#include "templates/reading_books/scanned_book/scanned_book_viewer.h"

class InteractiveVideoContainer;
namespace story_book {
class InteractiveEbookEndPage;
}

namespace ocr_book {

using InteractiveOCRbookEndPage = story_book::InteractiveEbookEndPage; // the same end page as in story books

/// Fetches a scanned book for the viewer, opens the activities of its pages, and tells the school how the child liked
/// the book.
class Interactive3DEBooksTemplateBehaviour final : public AbstractTemplateBehaviour<Interactive3DBooksOCRDataInput> {
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    bool CanMissFiles() const override { return true; }
    void ShowHeader() override {} // no header: the book needs the whole screen
    void ShowQuestionTxt() override {}
    /// If the child has finished the book, this is recorded now, because the app may be closed during the pause.
    void OnPause() override { NoteIfLeftAtEnd(); }
    void SayTask() override { _clientView->CallToTurn(); }
    bool IsWaitingForChild() const override;
    float Patience() const override { return _clientView->Patience(); }
    int CurrentStep() const override { return _clientView->Spread(); }
    bool IsReadAlone() const override { return _clientView->IsReadAlone(); }
    HintSequence GetHints() override;

    double GetTimeSpentOnBook() const { return Time::Now() - startTime; }
    void OnClickIcon(std::string_view contentId);
    bool NoteIfRead();
    void NoteIfLeftAtEnd();
    void OnEndPage();
    void OnPressReturn();
    void OnPressFeedback(int status);
    void OnPressBookComplete();
    void OnPressBackButton();

    Needed<ScannedBookViewer> _clientView;
    Needed<InteractiveOCRbookEndPage> _endPage;
    Needed<InteractiveVideoContainer> _embeddedContentWindow;
    Book _book;
    double startTime = 0;
    int _rating = 0;
    bool _isStamped = false; // the child has confirmed that the book is read

    DESCRIBE(Interactive3DEBooksTemplateBehaviour, AbstractTemplateBehaviour<Interactive3DBooksOCRDataInput>,
             _clientView, _endPage, _embeddedContentWindow, OnPressReturn, OnPressBackButton)
};

}
