#pragma once
#include "engine/core.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include <array>

namespace ShapeChange {

/// Hops between the three lanes by playing the animations of its object.
class JumpManager final : public Component {
public:
    void JumpLeft() { Jump({"", "FirstLeft", "SecondLeft"}); }
    void JumpRight() { Jump({"SecondRight", "ThirdRight", ""}); }

private:
    void Jump(const std::array<std::string_view, 3>& clipsFromEachLane);

    DESCRIBE(JumpManager, Component, JumpLeft, JumpRight)
};

/// The player's shape, and what happens when it touches something. It can pass the gates that have the shape's name.
class Collision final : public Component, public HearsTrigger {
public:
    std::string_view ShapeName() const { return _shape->NameText(); }

private:
    void OnCreate() override { _shape = meshes.at(0); }
    void HearTriggerEnter(const Contact& contact) override;
    void Pass();
    void Fail();
    Object& Effect(const Object& packed);

    std::vector<Ref<Object>> meshes; // one shows at a time
    Needed<Object> _looks;
    Ref<Object> _trail, TrackCamera, collisionParticle, tokenParticle;
    Colour _colour;
    Ref<Object> _shape;
    int _lastRow = -1;

    DESCRIBE(Collision, Component, meshes, _looks, _trail, TrackCamera, collisionParticle, tokenParticle, _colour)
};

}
