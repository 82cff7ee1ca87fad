#pragma once
#include "engine/core.h"

/// Gives a rectangle that was laid out for one shape of screen its place and size on another.
class RectFixer final : public Component {
public:
    void Fix(Point resolution);

    Point referenceSize, referencePosition, referenceResolution;
    bool adjustRectByFactor = false; // moves and resizes only part of the way
    float rectAdjustmentFactor = 2;

private:
    Point Fitted(Point reference, Point present, Point resolution) const;

    DESCRIBE(RectFixer, Component, referenceSize, referencePosition, referenceResolution, adjustRectByFactor,
             rectAdjustmentFactor, Fix)
};
