#include "templates/reading_books/phonic_book/ebook_behavior.h"
#include "content/hints/way_on.h"
#include "engine/motion/tween.h"
#include "engine/scene/screen.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "templates/reading_books/page_curl/interactive_ebook_auto_flip.h"

namespace phonic_book {

COMPONENT(EBookBehavior);

using namespace EbookCurl;

constexpr float BeforeTheVoice = 1;

void EBookBehavior::Initialize(const std::vector<PhonicBookPage>& pages, Action finishListener)
{
    _ebookFinishListener = std::move(finishListener);
    const int count = int(pages.size());
    _book->papers.resize(pages.size());
    for (int i = 0; i < count; ++i) {
        PageBehavior& page = *_pageBehaviors.emplace_back(Copy(*_pageTemplate, _pages.Get()).Get<PageBehavior>());
        page.Initialize(pages[i]);
        page.NamePage(i);
        _book->papers[count - 1 - i] = page._paper;
    }
    _book->StartFlippingPaper = 1; // papers[0] has the last page, which can't be turned
    _book->EndFlippingPaper = count - 1;
    _book->SetCurrentPaper(count);
    _book->_onFlipPage = [this](FLIP_MODE mode) { mode == FLIP_MODE::LeftToRight ? OnRightFlip() : OnLeftFlip(); };
    _book->_onSecondTap = [this] { OnPointerClickCustomEvent(); };
    Start(Arrive(1));
}

// ---- turning ----

void EBookBehavior::OnFrame()
{
    for (const auto& [arrow, mode] :
         {std::pair{_nextButton, FLIP_MODE::LeftToRight}, {_prevButton, FLIP_MODE::RightToLeft}}) {
        const bool isEnabled = _book->interactable && !_book->IsTurning() && _book->CanTurn(mode);
        arrow->SetUsable(isEnabled);
        arrow->Get<CanvasGroup>()->SetOpacity(isEnabled ? 1 : 0.4f);
    }
    WayOn::SetOpen(_backButton->Owner(), IsAtEndWithoutVoice());
}

void EBookBehavior::OnNextButton() { _book->Get<InteractiveEbookAutoFlip>()->FlipLeftPage(); }
void EBookBehavior::OnPrevButton() { _book->Get<InteractiveEbookAutoFlip>()->FlipRightPage(); }

void EBookBehavior::OnRightFlip()
{
    LeavePage();
    ++_currentPage;
    Start(Arrive(3));
}

/// The book isn't locked here, so that a child can leaf back through several pages without waiting at each.
void EBookBehavior::OnLeftFlip()
{
    LeavePage();
    --_currentPage;
    _return = After(BeforeTheVoice, [this] { ShowCurrentPage(); });
}

void EBookBehavior::LeavePage()
{
    Stop(_return);
    HidePages();
    _pageBehaviors[_currentPage]->StartOver();
}

Routine EBookBehavior::Arrive(float lockedFor)
{
    _book->interactable = false;
    co_await Seconds(BeforeTheVoice);
    ShowCurrentPage();
    co_await Seconds(lockedFor - BeforeTheVoice);
    _book->interactable = true;
}

// ---- when the child doesn't turn the page ----

bool EBookBehavior::IsTurning() const { return _book->IsTurning(); }

bool EBookBehavior::IsToBeTurned() const
{
    const bool isVoiceSilent = !_return && !_pageBehaviors[_currentPage]->IsBeingRead();
    return isVoiceSilent && _book->interactable && !IsTurning() && _book->CanTurn(FLIP_MODE::LeftToRight);
}

/// Returns the number of seconds before a hint shows how to turn the page. A child who reads without the voice needs
/// more time. A child who has already turned a page may just be looking at the picture.
float EBookBehavior::Patience() const { return _isKaraokeEnabled && _currentPage == 0 ? 2 : 30; }

HintSequence EBookBehavior::ShowTurn() const
{
    return HintSequence().Add(Hint::FromComponents({_handFrom.Get(), _handTo.Get()}));
}

// ---- the voice ----

void EBookBehavior::ShowCurrentPage()
{
    if (_isKaraokeEnabled)
        _pageBehaviors[_currentPage]->OnPageShow(IsOnLastPage() ? Action([this] { OnLastPageFinishedHighlighting(); })
                                                                : Action());
}

void EBookBehavior::HidePages()
{
    for (const Ref<PageBehavior>& page : _pageBehaviors)
        page->OnPageHide();
}

void EBookBehavior::OnSoundButton(Ref<Object> shownWhileOff)
{
    _isKaraokeEnabled = !_isKaraokeEnabled;
    shownWhileOff->SetShown(!_isKaraokeEnabled);
    HidePages();
    ShowCurrentPage();
}

void EBookBehavior::OnLastPageFinishedHighlighting()
{
    After(0, [this] {
        _ebookFinishListener();
        if (!IsTurning()) // a child who is turning back wants to see an earlier page again
            OnBackButtonClick();
    });
}

/// The book is locked for the first seconds on the last page. During this time, this function returns false: a child
/// who leaves so early hasn't read the page.
bool EBookBehavior::IsAtEndWithoutVoice() const { return IsOnLastPage() && !_isKaraokeEnabled && _book->interactable; }

void EBookBehavior::NoteIfAtEndWithoutVoice()
{
    if (IsAtEndWithoutVoice())
        _ebookFinishListener();
}

void EBookBehavior::OnBackButtonClick()
{
    HidePages();
    NoteIfAtEndWithoutVoice();
    if (_backButtonAction)
        _backButtonAction();
}

void EBookBehavior::OnPointerClickCustomEvent()
{
    _hasHiddenControls = !_hasHiddenControls;
    Tween::MoveAnchored(*_controls, {0, _hasHiddenControls ? Screen::Height() : 0}, 0.4f);
}

}
