#pragma once
#include "engine/core.h"

/// Moves and resizes a rectangle that was laid out for one shape of screen, so that it fits another.
class RectFixer final : public Component {
public:
    void Fix(Point resolution);

    Point referenceSize, referencePosition, referenceResolution;
    bool adjustRectByFactor = false; // true: moves and resizes only part of the way
    float rectAdjustmentFactor = 2;  // only used if the value above is true; 2 means half of the way

private:
    Point Fitted(Point reference, Point present, Point resolution) const;

    DESCRIBE(RectFixer, Component, referenceSize, referencePosition, referenceResolution, adjustRectByFactor,
             rectAdjustmentFactor, Fix)
};
