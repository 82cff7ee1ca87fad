#pragma once
#include "engine/scene/pool.h"
#include "games/follow_mum/environment.h"

namespace follow_mum {

/// The ground of one chunk. It puts an obstacle on every field on which nobody can stand.
class EnvironmentChunkVisualController final : public Component {
public:
    void UpdateObstacles(const EnvironmentChunk& chunk);

private:
    using Obstacles = std::vector<Ref<Object>>;
    void Cover(EnvironmentChunk& covered, Cell at, const std::vector<Cell>& shape, const Obstacles& kinds);

    Obstacles _bushes, _trees, _fences, _hayStacks;

    DESCRIBE(EnvironmentChunkVisualController, Component, _bushes, _trees, _fences, _hayStacks)
};

/// A piece of scenery. SetActive(true) shows the piece with an object from the pool. SetActive(false) returns the
/// object to the pool.
struct DeferredScenery {
    Maybe<Pool> _pool;
    Ref<Object> _parent, _object;
    Point3 _parentOffset;
    Place _place;

    void SetActive(bool active);
};

/// Several pieces of DeferredScenery that are always shown and hidden together.
struct EnvironmentCell {
    std::vector<DeferredScenery> _pieces;
    bool _walkable = true;

    void SetActive(bool active);
    void SetParentOffset(Point3 offset);
};

}
