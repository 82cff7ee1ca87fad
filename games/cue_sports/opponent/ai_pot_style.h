#pragma once
#include "pot_search.h"

namespace CueSports {

/// Chooses a shot when a computer player has found several ways to pot a ball. If several shots are equally good, the
/// first in the list is chosen.
class AIPotStyle : public Component {
public:
    virtual PotPosition GetShot(const Pots& potentialPots) const = 0; // the list is never empty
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
