#include "templates/reading_books/page_curl/page_curl.h"
#include "engine/draw/graphic.h"
#include "engine/ui/canvas.h"
#include <algorithm>

namespace EbookCurl {

COMPONENT(PageCurl);

/// Places the object on the book. `pivotAt` and `degrees` are relative to the book, even if the object's parents are
/// rotated.
static void Lay(Object& object, const Object& book, Point pivotAt, float degrees, Point size)
{
    object.SetSize(size);
    object.SetWorldRotation(book.WorldRotation() * Turn::ByAngles({0, 0, degrees}));
    object.SetWorldPosition(book.ToWorld(pivotAt));
}

void PageCurl::Draw(const Fold& fold)
{
    const Object& book = Owner();
    const Point page{book.Size()._x / 2, book.Size()._y};
    const float reach = 2 * Length(book.Size()), across = DegreesOf(fold._inwards);
    Lay(*_clippingPlane, book, fold._crease, across, {reach, reach});
    Lay(*_lying, book, fold._middle, 0, page);
    Lay(_lifted->Owner(), book, fold.FoldedOver(fold._middle), fold.FlapAngle(), page);
    Lay(*_uncovered, book, fold._middle, 0, page);

    // Shadows grow with the flap, and fade as it settles on the other side.
    const float depth = page._x * std::min(0.32f, fold._turned * 0.8f);
    Lay(*_pageShadow, book, fold._crease, across + 90, {reach, depth});
    Lay(*_shadow, book, fold._crease, across - 90, {reach, depth * 0.7f});
    const float strength = Clamp((1 - fold._turned) * 5, 0, 1);
    for (const Ref<Object>& shadow : {_pageShadow, _shadow, _dropShadow})
        shadow->Get<Graphic>()->SetOpacity(strength);

    if (_fadesOnTheRight) {
        const bool liesOnTheRight = fold._middle._x > 0;
        _lying->Get<CanvasGroup>()->SetOpacity(liesOnTheRight ? 0 : 1);
        _uncovered->SetShown(!liesOnTheRight);
        _lifted->SetOpacity(Clamp((1 - fold._corner._x / page._x) * 2.5f, 0, 1));
    }
}

}
