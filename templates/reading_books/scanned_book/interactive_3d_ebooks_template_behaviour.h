#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "engine/scene/needed.h"
#include "templates/reading_books/scanned_book/book.h"

class InteractiveVideoContainer;
namespace story_book {
class InteractiveEbookEndPage;
}

namespace ocr_book {

using InteractiveOCRbookEndPage = story_book::InteractiveEbookEndPage; // all books end alike
class ScannedBookViewer;

/// Fetches a scanned book for the viewer, opens the activities of its pages, and tells the school how it was liked.
class Interactive3DEBooksTemplateBehaviour final : public AbstractTemplateBehaviour<Interactive3DBooksOCRDataInput> {
    void PrepareDownloadables() override;
    void OnDataResolved() override;
    bool CanMissFiles() const override { return true; }
    void ShowHeader() override {} // the book needs the whole screen
    void ShowQuestionTxt() override {}

    double GetTimeSpentOnBook() const { return Time::Now() - startTime; }
    void OnClickIcon(std::string_view contentId);
    bool NoteIfRead();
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
    bool _isStamped = false;

    DESCRIBE(Interactive3DEBooksTemplateBehaviour, AbstractTemplateBehaviour<Interactive3DBooksOCRDataInput>,
             _clientView, _endPage, _embeddedContentWindow, OnPressReturn, OnPressBackButton)
};

}
