#include "templates/reading_books/page_curl/interactive_ebook_controller.h"
#include "engine/ui/taps_in_vain.h"
#include "templates/reading_books/page_curl/book_utility_ebook.h"
#include "templates/reading_books/page_curl/ib_page_mock.h"
#include "templates/reading_books/page_curl/page_curl.h"
#include <algorithm>
#include <utility>

namespace EbookCurl {

COMPONENT(InteractiveEbookController);

using enum FLIP_MODE;

// ---- where the pages lie ----

static void PutInto(Object& place, Object* page)
{
    if (!page)
        return;
    page->SetParent(&place, Keep::Local);
    page->SetRect({});
    page->MoveLast();
    BookUtilityEbook::ShowPage(*page);
}

void InteractiveEbookController::SetCurrentPaper(int paper)
{
    currentPaper = std::max(StartFlippingPaper, std::min(paper, EndFlippingPaper + 1));
    PutDown();
}

void InteractiveEbookController::UpdatePages()
{
    const auto lay = [](Object& side, const Ref<Object>& page, bool isSeen) {
        PutInto(side, page.Get());
        if (page && !isSeen)
            BookUtilityEbook::HidePage(*page);
    };
    const int count = int(papers.size());
    const int left = currentPaper - (_pageDragging ? 2 : 1);
    for (int i = 0; i < count; ++i)
        lay(*LeftPageTransform, papers.at(i).Back, i == left || (hasTransparentPages && i < left));
    for (int i = count; i-- > 0;)
        lay(*RightPageTransform, papers.at(i).Front, i == currentPaper || (hasTransparentPages && i > currentPaper));
    if (!_pageDragging)
        return;

    const EbookPaper& paper = papers.at(currentPaper - 1);
    if (Left && Right)
        return SetPageMocks(paper, _mode);
    PutInto(*_curl->_lying, (_mode == RightToLeft ? paper.Front : paper.Back).Get());
    PutInto(*_curl->_flap, (_mode == RightToLeft ? paper.Back : paper.Front).Get());
}

void InteractiveEbookController::SetPageMocks(const EbookPaper& paper, FLIP_MODE mode)
{
    Left->StandInFor(paper.Back.Get());
    Right->StandInFor(paper.Front.Get());
    PutInto(*_curl->_lying, &(mode == RightToLeft ? Right : Left)->Owner());
    PutInto(*_curl->_flap, &(mode == RightToLeft ? Left : Right)->Owner());
}

void InteractiveEbookController::ResetPageMocks()
{
    for (const Ref<IBPageMock>& mock : {Left, Right})
        if (mock)
            mock->Reset();
}

// ---- a turn ----

bool InteractiveEbookController::CanTurn(FLIP_MODE mode) const
{
    const int paper = mode == RightToLeft ? currentPaper : currentPaper - 1;
    return paper >= std::max(StartFlippingPaper, 0) && paper <= EndFlippingPaper && paper < int(papers.size());
}

bool InteractiveEbookController::DragPageToPoint(FLIP_MODE mode, Point point)
{
    if (!_pageDragging && !CanTurn(mode)) {
        if (_onFlipNotPossible)
            _onFlipNotPossible();
        return false;
    }
    if (!_pageDragging)
        Lift(mode);
    Curl(point);
    return true;
}

/// While a page turns in either direction, its paper is papers[currentPaper - 1].
void InteractiveEbookController::Lift(FLIP_MODE mode)
{
    _pageDragging = true;
    _mode = mode;
    currentPaper += mode == RightToLeft;
    _curl->Owner().SetScale(1);
    UpdatePages();
}

void InteractiveEbookController::Curl(Point point)
{
    _follow = point;
    _curl->Draw(Fold(BookPanel->Size(), _mode, point));
}

void InteractiveEbookController::ReleasePage()
{
    if (!_pageDragging || _falling)
        return;
    _isUserDragged = false;
    _falling = Start(TweenForward());
    if (_FlipStarted)
        _FlipStarted();
}

Routine InteractiveEbookController::TweenForward()
{
    constexpr float Duration = 0.3f;
    const Point from = _follow, to = (_mode == RightToLeft ? EndBottomLeft() : EndBottomRight()) * 0.98f;
    for (float time = 0; time < Duration; time += Time::Frame()) {
        const float left = 1 - time / Duration;
        Curl(Lerp(to, from, left * left));
        co_await NextFrame();
    }
    _falling = {};
    Flip();
}

void InteractiveEbookController::Flip()
{
    if (!_pageDragging)
        return;
    currentPaper -= _mode == LeftToRight;
    PutDown();
    if (_onFlipPage)
        _onFlipPage(_mode);
}

void InteractiveEbookController::PutDown()
{
    Stop(std::exchange(_falling, {}));
    _pageDragging = _isUserDragged = false;
    UpdatePages();
    ResetPageMocks();
    _curl->Owner().SetScale(0); // hiding it would stop the routines of the pages inside
}

/// A book that is hidden in the middle of a turn finishes it out of sight.
void InteractiveEbookController::OnDisable()
{
    if (_pageDragging)
        After(0, [this] { Flip(); });
}

// ---- the finger ----

void InteractiveEbookController::HearDragBegin(const PointerEvent& event)
{
    if (!interactable || _pageDragging)
        return;
    const bool isOnRightPage = Pointers::PlaceOn(*BookPanel, event._start)._x > 0;
    const bool pullsLeft = event._position._x < event._start._x;
    const FLIP_MODE mode = isOnRightPage || (_hasOnePage && pullsLeft) ? RightToLeft : LeftToRight;
    _flipType = FLIP_TYPE::Manual;
    _finger = event.PlaceOn(*BookPanel);
    _isUserDragged = DragPageToPoint(mode, Fold::FreeCorner(BookPanel->Size(), mode));
}

void InteractiveEbookController::HearDrag(const PointerEvent& event) { _finger = event.PlaceOn(*BookPanel); }

void InteractiveEbookController::UpdateBook()
{
    if (_isUserDragged && interactable)
        Curl(Lerp(_follow, _finger, Clamp(Time::Frame() * 10, 0, 1)));
}

/// A lifted page falls even if the book was locked meanwhile, so that none is left half turned.
void InteractiveEbookController::HearDragEnd(const PointerEvent&)
{
    if (_isUserDragged)
        ReleasePage();
    else if (interactable && !_pageDragging)
        TapsInVain::NoteInVain(); // no page can be turned in the direction of this drag
}

void InteractiveEbookController::HearClick(const PointerEvent&)
{
    const Action& hears = _justTapped ? _onSecondTap : _onBookTap;
    Stop(_justTapped);
    _justTapped = After(0.5f, [] {});
    if (hears)
        hears();
}

}
