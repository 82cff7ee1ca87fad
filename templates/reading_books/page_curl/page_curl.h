#pragma once
#include "templates/reading_books/page_curl/fold.h"

namespace engine {
class CanvasGroup;
}

namespace EbookCurl {

/// Draws a fold over the book whose rectangle it shares: the paper cut off at the crease, its other side laid over it,
/// and the shadows on and beside them. Has no size while no page turns.
class PageCurl final : public Component {
public:
    void Draw(const Fold& fold);

    Ref<Object> _lying; // holds the side that was up
    Ref<Object> _flap;  // holds the side that comes up

private:
    Ref<Object> _clippingPlane; // a mask that ends at the crease
    Ref<Object> _uncovered;     // a mask over the page below
    Ref<Object> _pageShadow;    // inside it
    Ref<Object> _shadow;        // on the flap, inside a mask of its shape
    Ref<CanvasGroup> _lifted;   // the flap with its shadows
    Ref<Object> _dropShadow;
    bool _fadesOnTheRight = false; // of a book that shows no right page

    DESCRIBE(PageCurl, Component, _lying, _flap, _clippingPlane, _uncovered, _pageShadow, _shadow, _lifted, _dropShadow,
             _fadesOnTheRight)
};

}
