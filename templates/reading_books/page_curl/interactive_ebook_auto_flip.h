#pragma once
#include "templates/reading_books/page_curl/fold.h"

namespace EbookCurl {

class InteractiveEbookController;

/// Turns one page without a finger: the corner goes over the spine in an arch.
class InteractiveEbookPageFlipper final : public Component {
public:
    /// The action follows the turn, or its refusal at once.
    static void FlipPage(InteractiveEbookController& book, float duration, FLIP_MODE mode, Action finish);

private:
    Routine Turn(float duration, FLIP_MODE mode, Action finish);

    DESCRIBE(InteractiveEbookPageFlipper, Component)
};

/// Turns the pages on request, or by the clock. While it is switched on, the book ignores fingers; requests work
/// either way.
class InteractiveEbookAutoFlip final : public Component {
public:
    // Ignored while a page is in the air.
    void FlipRightPage() { FlipPage(FLIP_MODE::RightToLeft); }
    void FlipLeftPage() { FlipPage(FLIP_MODE::LeftToRight); }
    void StartFlipping();

    Ref<InteractiveEbookController> ControlledBook; // none: the one on this object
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
