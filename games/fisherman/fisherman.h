#pragma once
#include "engine/physics/body.h"

namespace fisherman {

/// A simpler way to throw the hook: it flies off when the finger lifts, and the Line of this object shows where it has
/// flown. The game itself uses ShootHook instead.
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
