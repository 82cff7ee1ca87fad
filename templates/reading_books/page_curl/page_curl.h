#pragma once
#include "engine/scene/needed.h"
#include "templates/reading_books/page_curl/fold.h"

namespace engine {
class CanvasGroup;
}

namespace EbookCurl {

/// Draws a page while it turns: the part that still lies flat, the part that is folded over, and the shadows. This
/// component's object has the same rectangle as the book. While no page turns, the object's scale is 0.
class PageCurl final : public Component {
public:
    void Draw(const Fold& fold);

    Needed<Object> _lying; // lies flat, and holds the side of the page that was visible before the turn
    Needed<Object> _flap;  // the parent of its other side, which appears as the page is folded over

private:
    Needed<Object> _clippingPlane; // a mask that ends at the crease
    Needed<Object> _uncovered;     // a mask: the shadow on the newly uncovered page must end at this page's edges
    Needed<Object> _pageShadow;    // the shadow on the page below; a child object of _uncovered
    Needed<Object> _shadow;        // the shadow on the flap; a mask keeps this shadow inside the flap
    Needed<CanvasGroup> _lifted;   // the flap with its shadows
    Needed<Object> _dropShadow;
    /// True for a book that shows only left pages. A page that turns to the right then fades out, so that the right
    /// side stays empty.
    bool _fadesOnTheRight = false;

    DESCRIBE(PageCurl, Component, _lying, _flap, _clippingPlane, _uncovered, _pageShadow, _shadow, _lifted, _dropShadow,
             _fadesOnTheRight)
};

}
