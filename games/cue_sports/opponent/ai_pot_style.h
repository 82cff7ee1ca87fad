#pragma once
#include "pot_search.h"

namespace CueSports {

/// Chooses one of the pots that a computer player sees. Of equal ones, that which was found first.
class AIPotStyle : public Component {
public:
    virtual PotPosition GetShot(const Pots& potentialPots) const = 0; // there is one at least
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

/// Any of the others, anew for each shot.
class AIPottingStyleMixed final : public AIPotStyle {
    PotPosition GetShot(const Pots& potentialPots) const override;
    std::vector<Ref<AIPotStyle>> aiPotStyles;
    DESCRIBE(AIPottingStyleMixed, AIPotStyle, aiPotStyles)
};

}
