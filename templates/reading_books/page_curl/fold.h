#pragma once
#include "engine/core.h"

namespace EbookCurl {

/// The direction in which a page turns. In an Arabic book LeftToRight is forward.
enum class FLIP_MODE : int32_t { RightToLeft, LeftToRight };
DESCRIBE_ENUM(FLIP_MODE, RightToLeft, LeftToRight)

/// A page whose free lower corner has been pulled somewhere. Positions are relative to the middle of the open book.
struct Fold {
    /// The corner follows as far as it can without tearing the page from the spine.
    Fold(Point bookSize, FLIP_MODE mode, Point pulledTo);

    static Point FreeCorner(Point bookSize, FLIP_MODE mode); // where this corner is while the page lies flat

    Point FoldedOver(Point onPage) const; // where a point of the page is once it is folded over the crease
    float FlapAngle() const { return 2 * DegreesOf(_inwards); }

    Point _corner;
    Point _crease;  // a point on the crease: halfway between the corner's place now and before it was pulled
    Point _inwards; // perpendicular to the crease, towards the part that still lies flat; length 1
    Point _middle;  // the middle of the page while it lies flat
    float _turned;  // 0: the page still lies flat; 1: it lies flat on the other side
};

}
