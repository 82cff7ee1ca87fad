#pragma once
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "engine/scene/object.h"

namespace fisherman {

constexpr float WaterLine = -0.5f;

/// The surface of the water: a row of points on springs. When one point moves, it moves its neighbours, too. The
/// Polygon and the Line of this object show the water.
class Water final : public Component {
public:
    void Splash(float xpos, float velocity); // velocity in units per step
    float Swell() const;                     // the height or depth of the largest wave; 0 if the water is still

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
    int _resolution = 4; // segments per unit
    Needed<Object> _detector;
    std::vector<Node> _nodes;

    DESCRIBE(Water, Component, _springconstant, _damping, _spread, _waterLeft, _waterWidth, _waterTop, _waterBottom,
             _resolution, _detector)
};

/// One segment of the water's surface. It makes the water splash when something falls into it.
class WaterDetector final : public Component, public HearsTrigger {
public:
    void BeginSplash(float dir) { Owner().GetAbove<Water>()->Splash(Owner().Position()._x, dir); }

private:
    void HearTriggerEnter(const Contact& contact) override;

    DESCRIBE(WaterDetector, Component)
};

}
