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
    Needed<Object> Front; // seen on the right
    Needed<Object> Back;  // seen on the left
    DESCRIBE_RECORD(EbookPaper, Front, Back)
};

/// An open book whose pages curl under a finger. The right page is the front of the current paper, the left page the
/// back of the paper before it. A page that has been lifted always turns.
class InteractiveEbookController final : public Component, public HearsDrag, public HearsClick {
public:
    std::vector<EbookPaper> papers;
    int StartFlippingPaper = 0; // the first and the last paper that can be turned
    int EndFlippingPaper = 1;
    bool interactable = true;
    FLIP_TYPE _flipType = FLIP_TYPE::None;

    Action _onFlipNotPossible;
    Action _FlipStarted; // called when a released page begins to fall
    Function<void(FLIP_MODE)> _onFlipPage;
    Action _onBookTap;
    Action _onSecondTap; // called for a tap within half a second of another; small children often tap twice

    int CurrentPaper() const { return currentPaper; }
    void SetCurrentPaper(int paper); // `paper` is clamped to the range; a turn under way is broken off
    bool IsTurning() const { return _pageDragging; }
    bool CanTurn(FLIP_MODE mode) const;

    Point EndBottomLeft() const { return Fold::FreeCorner(BookPanel->Size(), FLIP_MODE::LeftToRight); }
    Point EndBottomRight() const { return Fold::FreeCorner(BookPanel->Size(), FLIP_MODE::RightToLeft); }
    float Height() const { return BookPanel->Size()._y; }

    /// Lifts a page or moves the lifted one; `point` is relative to the book's middle. Returns false if there is no
    /// such page.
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
    Needed<Object> LeftPageTransform; // this object and the next one hold the pages
    Needed<Object> RightPageTransform;
    Needed<PageCurl> _curl;
    Ref<IBPageMock> Left; // stand-ins for curling pages; without them the pages themselves curl
    Ref<IBPageMock> Right;
    bool hasTransparentPages = true; // if true, all papers are drawn, not only the topmost ones
    bool _hasOnePage = false;        // only the left page shows; pulling it to the left brings back the previous page

    int currentPaper = 0;
    FLIP_MODE _mode{};
    bool _pageDragging = false;
    bool _isUserDragged = false;
    Point _finger;
    Point _follow; // glides after the finger
    Ref<Job> _falling;
    Ref<Job> _justTapped;

    DESCRIBE(InteractiveEbookController, Component, papers, StartFlippingPaper, EndFlippingPaper, interactable,
             BookPanel, LeftPageTransform, RightPageTransform, _curl, Left, Right, hasTransparentPages, _hasOnePage,
             currentPaper)
};

}
