#pragma once
#include "pot_search.h"

namespace CueSports {

/// Chooses one of the pots that a computer player sees. Among equal ones it takes the first found.
class AIPotStyle : public Component {
public:
    virtual PotPosition GetShot(const Pots& potentialPots) const = 0; // there is at least one
    DESCRIBE(AIPotStyle, Component)
};

class AIPottingStyleClosestBall final : public AIPotStyle {
    PotPosition GetShot(const Pots& potentialPots) const override;
    DESCRIBE(AIPottingStyleClosestBall, AIPotStyle)
};

class AIPottingStyleClosestPocketToCueBall final : public AIPotStyle {
    PotPosition GetShot(const Pots& potentialPots) const override;
    DESCRIBE(AIPottingStyleClosestPocketToCueBall, AIPotStyle)
};

class AIPottingStyleStraightestAngle final : public AIPotStyle {
    PotPosition GetShot(const Pots& potentialPots) const override;
    DESCRIBE(AIPottingStyleStraightestAngle, AIPotStyle)
};

/// Uses one of the other styles at random, a new one for each shot.
class AIPottingStyleMixed final : public AIPotStyle {
    PotPosition GetShot(const Pots& potentialPots) const override;
    std::vector<Ref<AIPotStyle>> aiPotStyles;
    DESCRIBE(AIPottingStyleMixed, AIPotStyle, aiPotStyles)
};

}
