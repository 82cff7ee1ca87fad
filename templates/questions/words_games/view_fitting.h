#pragma once
#include "engine/core.h"

namespace words_games {

Point HalfOfView(); // returns half the width and half the height of what the main camera shows

/// Makes the main camera show the whole width of a game's world, on a screen of any shape.
class CameraSizeFixer final : public Component {
    void OnCreate() override;
    void OnDestroy() override;

    /// On a screen with the proportions of refResolution, the camera shows a height of 2 * refSize.
    float refSize = 15;
    Point refResolution{16, 9};
    float _sizeBefore = 0;

    DESCRIBE(CameraSizeFixer, Component, refSize, refResolution)
};

/// A tablet with a 4:3 screen shows more of the world above and below than a 16:9 screen. On a tablet, this component
/// therefore moves its object further from the middle. If adjustPosByFactor is true, the object moves only part of the
/// way.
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

/// A tablet with a 4:3 screen shows more of the world above and below than a 16:9 screen. On a tablet, this component
/// therefore enlarges its object.
class ScaleFixer final : public Component {
public:
    void Fix(Point currentResolution);

private:
    Point referenceScale{1, 1};
    Point referenceResolution{16, 9};
    // If true, the object's new scale is (enlarged scale + referenceScale) / scaleAdjustmentFactor, not the enlarged
    // scale itself. With the factor 2, the object then grows only half as much.
    bool adjustScaleByFactor = false;
    float scaleAdjustmentFactor = 2;
    // If true, the width follows the formula above, but with scaleAdjustmentFactorX. The height still depends only on
    // adjustScaleByFactor and scaleAdjustmentFactor.
    bool adjustScaleByFactorX = false;
    float scaleAdjustmentFactorX = 1.5f;

    DESCRIBE(ScaleFixer, Component, referenceScale, referenceResolution, adjustScaleByFactor, scaleAdjustmentFactor,
             adjustScaleByFactorX, scaleAdjustmentFactorX)
};

/// Calls Fix() of all listed PositionFixers and ScaleFixers when a world starts.
class GameViewScaler final : public Component {
    void OnStart() override;

    std::vector<Ref<PositionFixer>> _viewPositionFixers;
    std::vector<Ref<ScaleFixer>> _viewScaleFixers;

    DESCRIBE(GameViewScaler, Component, _viewPositionFixers, _viewScaleFixers)
};

}
