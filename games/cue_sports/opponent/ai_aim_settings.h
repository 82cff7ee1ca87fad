#pragma once
#include "ai_pot_style.h"
#include "engine/scene/needed.h"

namespace CueSports {

/// Marks the opening of a pocket. Computer players aim balls at this place. Put this on an object that faces into the
/// pocket.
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

    // A shot that should pot a ball gets full power if the pocket is at least this far from the cue ball. For nearer
    // pockets, the shot is gentler. Each computer player gets a random distance between these two values.
    float MaxPowerRangeScalerAggressiveCueBallToPocket = 2, MaxPowerRangeScalerCalmCueBallToPocket = 10;
    // The same for shots that should only hit a ball. Here, the distance from the cue ball to that ball counts.
    float MaxPowerRangeScalerAggressiveCueBallToObjectBall = 1, MaxPowerRangeScalerCalmCueBallToObjectBall = 2.5f;
    float MinPowerRange = 0.01f; // the distance at which shots get the least power

    Needed<AIPotStyle> PotStyleFilter;
    Picture _face;
    float _unsteadiness = 0; // degrees by which a computer player may miss its aim when it plays against a child
    std::vector<Ref<AIPocketAimGuide>> _guides;

    DESCRIBE(AIAimSettings, Component, AimFineMovementCount, RotationAmountPerIteration,
             MaxPowerRangeScalerAggressiveCueBallToPocket, MaxPowerRangeScalerCalmCueBallToPocket,
             MaxPowerRangeScalerAggressiveCueBallToObjectBall, MaxPowerRangeScalerCalmCueBallToObjectBall,
             MinPowerRange, PotStyleFilter, _face, _unsteadiness, _guides)
};

}
