#pragma once
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "engine/scene/object.h"

namespace fisherman {

constexpr float WaterLine = -0.5f;

/// A surface of nodes on springs, which pass their movement on to their neighbours. It shapes the polygon and the line
/// beside it.
class Water final : public Component {
public:
    void Splash(float xpos, float velocity); // a step
    float Swell() const;                     // the farthest that a node is from its rest

private:
    struct Node {
        float _x = 0, _y = 0, _velocity = 0;
    };

    void OnStart() override;
    void OnPhysicsStep() override;
    void Spread();
    void Reshape();

    float _springconstant = 0.02f, _damping = 0.04f, _spread = 0.05f;
    float _waterLeft = -14, _waterWidth = 28, _waterTop = WaterLine, _waterBottom = -8;
    int _resolution = 4; // segments a unit
    Needed<Object> _detector;
    std::vector<Node> _nodes;

    DESCRIBE(Water, Component, _springconstant, _damping, _spread, _waterLeft, _waterWidth, _waterTop, _waterBottom,
             _resolution, _detector)
};

/// On one segment of the surface.
class WaterDetector final : public Component, public HearsTrigger {
public:
    void BeginSplash(float dir) { Owner().GetAbove<Water>()->Splash(Owner().Position()._x, dir); }

private:
    void HearTriggerEnter(const Contact& contact) override;

    DESCRIBE(WaterDetector, Component)
};

}
