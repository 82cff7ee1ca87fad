#pragma once
#include "engine/draw/effects/particles.h"
#include "engine/draw/sprite.h"
#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "engine/scene/needed.h"
#include "games/happy_stack/spawner.h"

namespace HappyStackGame {

/// One of the shapes that the child stacks. It waits for a touch, follows the finger, moves away from shapes that it
/// overlaps, and then falls.
class Controller final : public Component, public HearsCollision {
    void OnStart() override { Start(Live()); }
    void OnFrame() override { faceRenderer->SetPicture(faces.at(IsMoving() ? 0 : 1)); }
    void HearCollision(const Contact& contact) override;
    bool IsMoving() const { return Length(Get<Body>()->Velocity()) > movingThreshold; }

    Routine Live();
    Routine FollowFinger();
    Routine MakeRoom();
    std::vector<Collider*> Overlapped() const;
    Point WayOut(const std::vector<Collider*>& overlapped) const;
    Point ClosestPoint(const Collider& collider) const;
    Spawner& Source() const { return *Owner().GetAbove<Spawner>(); }

    std::vector<Picture> faces; // the first one shows while the shape moves, the second one while it is at rest
    Needed<Sprite> faceRenderer;
    float movingThreshold = 0.5f;
    Ref<Particles> collisionParticles;

    DESCRIBE(Controller, Component, faces, faceRenderer, movingThreshold, collisionParticles)
};

}
