#pragma once
#include "ai_pot_style.h"
#include "engine/scene/needed.h"

namespace CueSports {

/// Marks the mouth of a pocket, and faces into the pocket.
class AIPocketAimGuide final : public Component {
public:
    PotSearch::Guide Seen() const;

private:
    float _radius = 0.012f;
    float _widest = 50;
    DESCRIBE(AIPocketAimGuide, Component, _radius, _widest)
};

/// How the computer players of a match play.
class AIAimSettings final : public Component {
public:
    int AimFineMovementCount = 3000;
    float RotationAmountPerIteration = 0.025f; // degrees

    // The distances at which a player shoots with full power, and with none. Each player draws its own distance for
    // full power between the aggressive and the calm one.
    float MaxPowerRangeScalerAggressiveCueBallToPocket = 2, MaxPowerRangeScalerCalmCueBallToPocket = 10;
    float MaxPowerRangeScalerAggressiveCueBallToObjectBall = 1, MaxPowerRangeScalerCalmCueBallToObjectBall = 2.5f;
    float MinPowerRange = 0.01f;

    Needed<AIPotStyle> PotStyleFilter;
    Picture _face;
    float _unsteadiness = 0; // against a child, its aim is off by up to this many degrees
    std::vector<Ref<AIPocketAimGuide>> _guides;

    DESCRIBE(AIAimSettings, Component, AimFineMovementCount, RotationAmountPerIteration,
             MaxPowerRangeScalerAggressiveCueBallToPocket, MaxPowerRangeScalerCalmCueBallToPocket,
             MaxPowerRangeScalerAggressiveCueBallToObjectBall, MaxPowerRangeScalerCalmCueBallToObjectBall,
             MinPowerRange, PotStyleFilter, _face, _unsteadiness, _guides)
};

}
