#pragma once
#include "engine/core.h"

/// Moves and resizes a rectangle that was laid out for one shape of screen, so that it fits another.
class RectFixer final : public Component {
public:
    void Fix(Point resolution);

    Point referenceSize, referencePosition, referenceResolution;
    /// If false, the rectangle gets exactly the place and size that fit the screen. If true, it gets a compromise
    /// between these values and the reference values above: (fitting value + reference value) / rectAdjustmentFactor.
    /// But a place or size that already fits the screen isn't changed.
    bool adjustRectByFactor = false;
    float rectAdjustmentFactor = 2; // only used if the value above is true; 2 gives the mean of both values

private:
    Point Fitted(Point reference, Point present, Point resolution) const;

    DESCRIBE(RectFixer, Component, referenceSize, referencePosition, referenceResolution, adjustRectByFactor,
             rectAdjustmentFactor, Fix)
};
