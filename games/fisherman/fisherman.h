#pragma once
#include "engine/physics/body.h"

namespace fisherman {

/// Throws the hook when the finger lifts, and draws the hook's path with the Line component of this object. The game
/// uses ShootHook instead. This component is kept because the schools' data files may name it.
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
