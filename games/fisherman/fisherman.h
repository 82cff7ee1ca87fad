#pragma once
#include "engine/physics/body.h"

namespace fisherman {

/// A plainer thrower than ShootHook: lifting the finger flings the hook, and the line beside it is its trail.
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
