#pragma once
#include "engine/physics/body.h"

namespace fisherman {

/// A simpler way to throw than ShootHook: lifting the finger flings the hook, and the Line of this object is its trail.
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
