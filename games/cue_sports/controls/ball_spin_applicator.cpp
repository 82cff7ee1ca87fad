#include "ball_spin_applicator.h"
#include "engine/physics/body.h"
#include "games/cue_sports/match/aim_line_controller.h"
#include "games/cue_sports/table/table.h"
#include <utility>

namespace CueSports {

COMPONENT(BallSpinApplicator);

/// Sets the ball's velocity, and the spin that a ball has when it rolls at this velocity without sliding.
static void Roll(Body3& body, Point3 velocity)
{
    constexpr float Degrees = 57.29578f;
    body.SetVelocity(velocity);
    body.SetSpin(Cross(Point3{0, 1, 0}, velocity) * (Degrees / HelperFunctions::BallRadius));
}

void BallSpinApplicator::HearCollision(const Contact& contact)
{
    if (!contact._object || IsNamed(*contact._object, "TableBedCollider"))
        return;
    constexpr float MaxSpinStrength = 5, MaxMagnitude = 20;
    const float spinStrength = contact._speed / MaxMagnitude * MaxSpinStrength;
    const bool isBall = IsNamed(*contact._object, "Ball"), isCushion = IsNamed(*contact._object, "RailCushion");
    const auto& aim = *Match().aimLineController;
    Point3 push; // left and right are those of the shooting player
    switch (std::exchange(spinType, SpinType::None)) {
    case SpinType::Forward: push = aim.Forward() * (isBall ? 1.0f : 0.0f); break;
    case SpinType::Reverse: push = aim.Forward() * (isBall ? -1.0f : 0.0f); break;
    case SpinType::SideRight: push = aim.Right() * (isCushion ? 1.0f : 0.0f); break;
    case SpinType::SideLeft: push = aim.Right() * (isCushion ? -1.0f : 0.0f); break;
    case SpinType::None: break;
    }
    Body3& body = *Get<Body3>();
    if (Length(push) > 0)
        Roll(body, body.Velocity() + push * (spinStrength / body.Mass()));
}

}
