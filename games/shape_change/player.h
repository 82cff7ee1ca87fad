#pragma once
#include "engine/core.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include <array>

namespace ShapeChange {

/// Lets the player hop between the three lanes. For each hop, it plays an animation of its object.
class JumpManager final : public Component {
public:
    void JumpLeft() { Jump({"", "FirstLeft", "SecondLeft"}); }
    void JumpRight() { Jump({"SecondRight", "ThirdRight", ""}); }

private:
    void Jump(const std::array<std::string_view, 3>& clipsFromEachLane);

    DESCRIBE(JumpManager, Component, JumpLeft, JumpRight)
};

/// Stores the player's shape, and reacts when the player touches something. The player can pass a gate that has the
/// same name as the shape.
class Collision final : public Component, public HearsTrigger {
public:
    std::string_view ShapeName() const { return _shape->NameText(); }

private:
    void OnCreate() override { _shape = meshes.at(0); }
    void HearTriggerEnter(const Contact& contact) override;
    void Pass();
    void Fail();
    Object& Effect(const Object& packed);

    std::vector<Ref<Object>> meshes; // one for each shape; only the present shape is visible
    Needed<Object> _looks;
    Ref<Object> _trail, TrackCamera, collisionParticle, tokenParticle;
    Colour _colour;
    Ref<Object> _shape;
    int _lastRow = -1;

    DESCRIBE(Collision, Component, meshes, _looks, _trail, TrackCamera, collisionParticle, tokenParticle, _colour)
};

}
