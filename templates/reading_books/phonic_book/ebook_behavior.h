#pragma once
#include "content/hints/hint.h"
#include "engine/scene/needed.h"
#include "templates/reading_books/phonic_book/page_behavior.h"

namespace engine {
class Button;
}

namespace phonic_book {

/// The book and its controls. When the child taps an arrow, a page begins to turn. The current page only changes when
/// the paper lies flat again.
class EBookBehavior final : public Component {
public:
    void Initialize(const std::vector<PhonicBookPage>& pages, Action finishListener);

    int CurrentPage() const { return _currentPage; }
    bool IsTurning() const;
    bool IsToBeTurned() const; // true if the voice has stopped, and there is another page
    float Patience() const;
    bool IsSilent() const { return !_isKaraokeEnabled; }
    HintSequence ShowTurn() const;

    Action _backButtonAction;

private:
    void OnNextButton();
    void OnPrevButton();
    void OnRightFlip();
    void OnLeftFlip();
    void OnSoundButton(Ref<Object> shownWhileOff);
    void OnBackButtonClick();
    void OnPointerClickCustomEvent();
    void OnLastPageFinishedHighlighting();

    void OnFrame() override;
    /// Called when the child leaves the app for a moment. The system may then close the app, so this is the last chance
    /// to report that the book has been read.
    void OnPause() override { NoteIfAtEndWithoutVoice(); }
    void LeavePage();
    Routine Arrive(float lockedFor);
    void ShowCurrentPage();
    void HidePages();
    bool IsOnLastPage() const { return _currentPage + 1 == int(_pageBehaviors.size()); }
    /// Returns true if the child is on the last page and has switched off the voice. The app then can't know when the
    /// child has read to the end.
    bool IsAtEndWithoutVoice() const;
    void NoteIfAtEndWithoutVoice();

    Needed<EbookCurl::InteractiveEbookController> _book;
    Needed<Object> _pageTemplate;
    Ref<Object> _pages;
    Needed<Object> _controls; // the controls that slide away
    Needed<Button> _nextButton, _prevButton, _backButton;
    Needed<Object> _handFrom, _handTo; // a hand moves between these to show how to turn a page

    std::vector<Ref<PageBehavior>> _pageBehaviors;
    int _currentPage = 0;
    bool _isKaraokeEnabled = true;
    bool _hasHiddenControls = false; // true after the child has hidden the controls with a double tap
    Ref<Job> _return;                // starts the voice a second after the child has turned to the previous page
    Action _ebookFinishListener;

    DESCRIBE(EBookBehavior, Component, _book, _pageTemplate, _pages, _controls, _nextButton, _prevButton, _backButton,
             _handFrom, _handTo, OnNextButton, OnPrevButton, OnSoundButton, OnBackButtonClick)
};

}
