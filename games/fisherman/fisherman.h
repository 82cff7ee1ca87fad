#pragma once
#include "engine/physics/body.h"

namespace fisherman {

/// A simpler way to throw than ShootHook: when the finger lifts, the hook flies off, and the Line of this object shows
/// its trail.
class Fisherman final : public Component {
public:
    Ref<Body> _roadHook;
    float _throwForce = 200;

private:
    void OnFrame() override;

    bool _generateRope = false;

    DESCRIBE(Fisherman, Component, _roadHook, _throwForce)
};

}
