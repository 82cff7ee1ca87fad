#pragma once
#include "engine/core.h"

namespace words_games {

Point HalfOfView(); // half the width and height that the main camera sees

/// Lets the camera see the width for which a game's world was drawn, whatever the screen's shape.
class CameraSizeFixer final : public Component {
    void OnCreate() override;
    void OnDestroy() override;

    float refSize = 15; // half the visible height on a screen of the shape refResolution
    Point refResolution{16, 9};
    float _sizeBefore = 0;

    DESCRIBE(CameraSizeFixer, Component, refSize, refResolution)
};

/// Moves its object further from the middle on a screen that shows more height. If adjustPosByFactor is set, the object
/// moves only part of the way.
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

/// Enlarges its object on a screen that shows more height. If adjustScaleByFactor or adjustScaleByFactorX is set, the
/// object grows less.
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

/// Applies these PositionFixers and ScaleFixers when a world starts.
class GameViewScaler final : public Component {
    void OnStart() override;

    std::vector<Ref<PositionFixer>> _viewPositionFixers;
    std::vector<Ref<ScaleFixer>> _viewScaleFixers;

    DESCRIBE(GameViewScaler, Component, _viewPositionFixers, _viewScaleFixers)
};

}
