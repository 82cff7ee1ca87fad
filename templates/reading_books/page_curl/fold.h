#pragma once
#include "engine/core.h"

namespace EbookCurl {

/// The direction in which a page turns. In an Arabic book LeftToRight is forward.
enum class FLIP_MODE : int32_t { RightToLeft, LeftToRight };
DESCRIBE_ENUM(FLIP_MODE, RightToLeft, LeftToRight)

/// The shape of a page while it is turned by its free lower corner. Positions are relative to the middle of the open
/// book.
struct Fold {
    /// `pulledTo` is the place to which the finger pulls the corner. The corner follows as far as it can without
    /// tearing the page from the spine.
    Fold(Point bookSize, FLIP_MODE mode, Point pulledTo);

    static Point FreeCorner(Point bookSize, FLIP_MODE mode); // returns the corner's place while the page lies flat

    Point FoldedOver(Point onPage) const; // returns the place of a point of the page after folding
    float FlapAngle() const { return 2 * DegreesOf(_inwards); }

    Point _corner;
    Point _crease;  // the point on the crease that is halfway between _corner and FreeCorner()
    Point _inwards; // perpendicular to the crease, towards the part that still lies flat; length 1
    Point _middle;  // the middle of the page while it lies flat
    float _turned;  // 0: the page still lies flat; 1: it lies flat on the other side
};

}
