#pragma once
#include "engine/scene/needed_or_own.h"
#include "engine/ui/pointer.h"
#include "templates/reading_books/page_curl/fold.h"

namespace EbookCurl {

class IBPageMock;
class PageCurl;

/// How the last turn was started.
enum class FLIP_TYPE : int32_t { Auto, Manual, None };

struct EbookPaper {
    Needed<Object> Front; // this side is seen on the right
    Needed<Object> Back;  // this side is seen on the left
    DESCRIBE_RECORD(EbookPaper, Front, Back)
};

/// An open book whose pages curl under a finger. The right page is the front of the current paper. The left page is the
/// back of the previous paper in `papers`. Once a finger has lifted a page, the page always turns, even if the finger
/// goes back.
class InteractiveEbookController final : public Component, public HearsDrag, public HearsClick {
public:
    /// The papers, in the order of an English book. The first page of an Arabic book is therefore on the last paper.
    std::vector<EbookPaper> papers;
    int StartFlippingPaper = 0; // index of the first paper that can be turned
    int EndFlippingPaper = 1;   // index of the last paper that can be turned
    bool interactable = true;
    FLIP_TYPE _flipType = FLIP_TYPE::None;

    Action _onFlipNotPossible;
    Action _FlipStarted; // called when a page was let go, and begins to fall to the other side
    Function<void(FLIP_MODE)> _onFlipPage;
    Action _onBookTap;
    Action _onSecondTap; // called for a tap within half a second of another; small children often tap twice

    int CurrentPaper() const { return currentPaper; }
    /// Opens the book at this paper, or at the nearest one that can be reached by turning. If a page is turning, it
    /// stops turning.
    void SetCurrentPaper(int paper);
    bool IsTurning() const { return _pageDragging; }
    bool CanTurn(FLIP_MODE mode) const;

    Point EndBottomLeft() const { return Fold::FreeCorner(BookPanel->Size(), FLIP_MODE::LeftToRight); }
    Point EndBottomRight() const { return Fold::FreeCorner(BookPanel->Size(), FLIP_MODE::RightToLeft); }
    float Height() const { return BookPanel->Size()._y; }

    /// Moves the corner of a page to `point`, which is relative to the book's middle. The first call lifts the page.
    /// Returns false if there is no page that can be turned in this direction.
    bool DragPageToPoint(FLIP_MODE mode, Point point);
    bool DragRightPageToPoint(Point point) { return DragPageToPoint(FLIP_MODE::RightToLeft, point); }
    bool DragLeftPageToPoint(Point point) { return DragPageToPoint(FLIP_MODE::LeftToRight, point); }
    void ReleasePage(); // lets the lifted page fall to the other side
    void Flip();        // puts the lifted page on the other side at once

    void HearDragBegin(const PointerEvent& event) override;
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;
    void HearClick(const PointerEvent& event) override;

private:
    void OnStart() override { UpdatePages(); }
    void OnFrame() override { UpdateBook(); }
    void OnDisable() override;
    void UpdateBook();
    void UpdatePages();
    void Lift(FLIP_MODE mode);
    void SetPageMocks(const EbookPaper& paper, FLIP_MODE mode);
    void ResetPageMocks();
    void PutDown();
    void Curl(Point point);
    Routine TweenForward();

    NeededOrOwn<Object> BookPanel;
    Needed<Object> LeftPageTransform;  // the parent of the page on the left
    Needed<Object> RightPageTransform; // the parent of the page on the right
    Needed<PageCurl> _curl;
    /// These two show the pictures of a page's two sides while the page curls. If they are null, the page itself curls.
    Ref<IBPageMock> Left;
    Ref<IBPageMock> Right;
    bool hasTransparentPages = true; // if true, all papers are drawn, not only the topmost ones
    /// True if only the left page is visible. To go on, the child pulls this page to the right, as in any Arabic book.
    /// To go back, the child pulls to the left.
    bool _hasOnePage = false;

    int currentPaper = 0;
    FLIP_MODE _mode{};
    bool _pageDragging = false;
    bool _isUserDragged = false;
    Point _finger;
    Point _follow; // a point that glides after the finger; the page's corner is there
    Ref<Job> _falling;
    Ref<Job> _justTapped;

    DESCRIBE(InteractiveEbookController, Component, papers, StartFlippingPaper, EndFlippingPaper, interactable,
             BookPanel, LeftPageTransform, RightPageTransform, _curl, Left, Right, hasTransparentPages, _hasOnePage,
             currentPaper)
};

}
