#include "templates/reading_books/page_curl/interactive_ebook_auto_flip.h"
#include "templates/reading_books/page_curl/interactive_ebook_controller.h"

namespace EbookCurl {

COMPONENT(InteractiveEbookPageFlipper);
COMPONENT(InteractiveEbookAutoFlip);

void InteractiveEbookPageFlipper::FlipPage(InteractiveEbookController& book, float duration, FLIP_MODE mode,
                                           Action finish)
{
    InteractiveEbookPageFlipper* flipper = book.Get<InteractiveEbookPageFlipper>();
    if (!flipper)
        flipper = &book.Owner().Add<InteractiveEbookPageFlipper>();
    flipper->Start(flipper->Turn(duration, mode, std::move(finish)));
}

Routine InteractiveEbookPageFlipper::Turn(float duration, FLIP_MODE mode, Action finish)
{
    InteractiveEbookController& book = *Get<InteractiveEbookController>();
    const Point from = mode == FLIP_MODE::RightToLeft ? book.EndBottomRight() : book.EndBottomLeft();
    // `side` goes from 1 before the turn to -1 after it.
    const auto onArch = [from](float side) { return Point{from._x * side, from._y * side * side}; };
    if (book.DragPageToPoint(mode, onArch(0.99f))) {
        for (float time = 0; time < duration && book.IsTurning(); time += Time::Frame()) {
            book.DragPageToPoint(mode, onArch(1 - 2 * time / duration));
            co_await NextFrame();
        }
        book.Flip();
    }
    if (finish)
        finish();
}

InteractiveEbookController& InteractiveEbookAutoFlip::Book()
{
    if (!ControlledBook)
        ControlledBook = Get<InteractiveEbookController>();
    return *ControlledBook;
}

void InteractiveEbookAutoFlip::OnEnable()
{
    Book().interactable = false;
    if (AutoStartFlip)
        StartFlipping();
}

void InteractiveEbookAutoFlip::OnDisable()
{
    Stop(_flipping);
    if (ControlledBook)
        ControlledBook->interactable = true;
}

void InteractiveEbookAutoFlip::FlipPage(FLIP_MODE mode)
{
    const int paper = Book().CurrentPaper();
    const bool hasPaper = mode == FLIP_MODE::RightToLeft ? paper < int(Book().papers.size()) : paper > 0;
    if (!hasPaper || Book().IsTurning())
        return;
    Book()._flipType = FLIP_TYPE::Auto;
    InteractiveEbookPageFlipper::FlipPage(Book(), PageFlipTime, mode, nullptr);
}

void InteractiveEbookAutoFlip::StartFlipping()
{
    Stop(_flipping);
    _flipping = Start(FlipToTheEnd());
}

Routine InteractiveEbookAutoFlip::FlipToTheEnd()
{
    co_await Seconds(DelayBeforeStart);
    while (Book().CanTurn(Mode)) {
        FlipPage(Mode);
        co_await Seconds(PageFlipTime + TimeBetweenPages);
        co_await Until([this] { return !Book().IsTurning(); });
    }
    _flipping = {};
    SwitchOn(false);
}

}
