#pragma once
#include "engine/scene/space.h"
#include "games/cue_sports/match/dependencies_container.h"

namespace CueSports {

/// Plays as a careful child would: aims at the ball that is easiest to pot, and shoots.
class PlayerOfTests {
public:
    explicit PlayerOfTests(const DependenciesContainer& match) : _match(match) {}
    void AimAndShoot(float power = 0.45f) const; // 1 is the strongest blow
    void Shoot(Point3 at, float power) const;
    Point3 BestAim() const;

private:
    const DependenciesContainer& _match;
};

}
