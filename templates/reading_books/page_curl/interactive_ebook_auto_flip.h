#pragma once
#include "templates/reading_books/page_curl/fold.h"

namespace EbookCurl {

class InteractiveEbookController;

/// Turns one page by itself, without a finger. The page's corner moves over the spine in an arc.
class InteractiveEbookPageFlipper final : public Component {
public:
    /// Calls `finish` after the turn, or at once if the page can't be turned.
    static void FlipPage(InteractiveEbookController& book, float duration, FLIP_MODE mode, Action finish);

private:
    Routine Turn(float duration, FLIP_MODE mode, Action finish);

    DESCRIBE(InteractiveEbookPageFlipper, Component)
};

/// Turns single pages, or all pages one after the other. While this component is switched on, the child can't turn
/// pages with a finger. FlipRightPage() and FlipLeftPage() also work while it is switched off.
class InteractiveEbookAutoFlip final : public Component {
public:
    // These two functions do nothing while a page is turning.
    void FlipRightPage() { FlipPage(FLIP_MODE::RightToLeft); }
    void FlipLeftPage() { FlipPage(FLIP_MODE::LeftToRight); }
    void StartFlipping();

    Ref<InteractiveEbookController> ControlledBook; // if null, the controller on this component's object
    FLIP_MODE Mode{};
    float PageFlipTime = 1;
    float DelayBeforeStart = 0;
    float TimeBetweenPages = 5;
    bool AutoStartFlip = true;

private:
    void OnEnable() override;
    void OnDisable() override;
    InteractiveEbookController& Book();
    void FlipPage(FLIP_MODE mode);
    Routine FlipToTheEnd();
    Ref<Job> _flipping;

    DESCRIBE(InteractiveEbookAutoFlip, Component, ControlledBook, Mode, PageFlipTime, DelayBeforeStart,
             TimeBetweenPages, AutoStartFlip, FlipRightPage, FlipLeftPage, StartFlipping)
};

}
