#pragma once
#include "engine/core.h"

namespace words_games {

Point HalfOfView(); // what the main camera sees, from its middle

/// Keeps the visible width that a world was drawn for, whatever the screen's shape.
class CameraSizeFixer final : public Component {
    void OnCreate() override;
    void OnDestroy() override;

    float refSize = 15; // half the height, on a screen of this shape:
    Point refResolution{16, 9};
    float _sizeBefore = 0;

    DESCRIBE(CameraSizeFixer, Component, refSize, refResolution)
};

/// Stands further out on a screen that shows more height; with the factor, only part of the way.
class PositionFixer final : public Component {
public:
    void Fix(Point currentResolution);

private:
    Point referencePosition;
    Point referenceResolution{16, 9};
    bool adjustPosByFactor = false;
    float posAdjustmentFactor = 2;

    DESCRIBE(PositionFixer, Component, referencePosition, referenceResolution, adjustPosByFactor, posAdjustmentFactor)
};

/// The same for its scale.
class ScaleFixer final : public Component {
public:
    void Fix(Point currentResolution);

private:
    Point referenceScale{1, 1};
    Point referenceResolution{16, 9};
    bool adjustScaleByFactor = false;
    float scaleAdjustmentFactor = 2;
    bool adjustScaleByFactorX = false;
    float scaleAdjustmentFactorX = 1.5f;

    DESCRIBE(ScaleFixer, Component, referenceScale, referenceResolution, adjustScaleByFactor, scaleAdjustmentFactor,
             adjustScaleByFactorX, scaleAdjustmentFactorX)
};

/// Fits the parts of a world when it starts.
class GameViewScaler final : public Component {
    void OnStart() override;

    std::vector<Ref<PositionFixer>> _viewPositionFixers;
    std::vector<Ref<ScaleFixer>> _viewScaleFixers;

    DESCRIBE(GameViewScaler, Component, _viewPositionFixers, _viewScaleFixers)
};

}
