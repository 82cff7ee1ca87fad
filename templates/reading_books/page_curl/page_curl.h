#pragma once
#include "engine/scene/needed.h"
#include "templates/reading_books/page_curl/fold.h"

namespace engine {
class CanvasGroup;
}

namespace EbookCurl {

/// Draws a fold over the book whose rectangle it shares: the page cut off at the crease, its other side folded over it,
/// and their shadows. Scaled to 0 while no page turns.
class PageCurl final : public Component {
public:
    void Draw(const Fold& fold);

    Needed<Object> _lying; // holds the side that faced the reader
    Needed<Object> _flap;  // holds the side that appears

private:
    Needed<Object> _clippingPlane; // a mask that ends at the crease
    Needed<Object> _uncovered;     // a mask over the page below
    Needed<Object> _pageShadow;    // inside _uncovered
    Needed<Object> _shadow;        // on the flap, inside a mask of its shape
    Needed<CanvasGroup> _lifted;   // the flap with its shadows
    Needed<Object> _dropShadow;
    bool _fadesOnTheRight = false; // for a book that shows no right page

    DESCRIBE(PageCurl, Component, _lying, _flap, _clippingPlane, _uncovered, _pageShadow, _shadow, _lifted, _dropShadow,
             _fadesOnTheRight)
};

}
