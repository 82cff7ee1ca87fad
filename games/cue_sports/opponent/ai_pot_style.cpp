#include "ai_pot_style.h"
#include <algorithm>

namespace CueSports {

COMPONENT(AIPottingStyleClosestBall);
COMPONENT(AIPottingStyleClosestPocketToCueBall);
COMPONENT(AIPottingStyleStraightestAngle);
COMPONENT(AIPottingStyleMixed);

PotPosition AIPottingStyleClosestBall::GetShot(const Pots& potentialPots) const
{
    return std::ranges::min(potentialPots, {}, &PotPosition::CueBallToObjectDistance);
}

PotPosition AIPottingStyleClosestPocketToCueBall::GetShot(const Pots& potentialPots) const
{
    return std::ranges::min(potentialPots, {}, &PotPosition::CueBallToPocketDistance);
}

PotPosition AIPottingStyleStraightestAngle::GetShot(const Pots& potentialPots) const
{
    return std::ranges::min(potentialPots, {}, &PotPosition::RotationsStepsRequired);
}

PotPosition AIPottingStyleMixed::GetShot(const Pots& potentialPots) const
{
    if (aiPotStyles.empty()) {
        LogError("No AI shot styles were specified! Returning first element");
        return potentialPots.front();
    }
    const int index = Random::Whole(0, int(aiPotStyles.size()));
    if (const Ref<AIPotStyle>& style = aiPotStyles.at(size_t(index)))
        return style->GetShot(potentialPots);
    LogError("No AI shot styles were found at index " + std::to_string(index) + " Returning first element");
    return potentialPots.front();
}

}
