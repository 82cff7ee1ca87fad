#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/scene/pool.h"

namespace match_kit {

/// Lends copies of one object. They are child objects of the pool's own object.
class ObjectPool final : public Component {
public:
    Object& GetObject();                   // the copy that was returned last, with its angle and size reset
    Object& Lend(Point at, float seconds); // the copy returns to the pool by itself
    void ReturnObject(Object& object);
    static void Return(Object& object); // to whichever pool it came from
    void Reset();

private:
    void OnCreate() override { _instances = Pool(_prefab.Get()); }
    void OnStart() override;

    Needed<Object> _prefab;
    int initialSize = 0;
    Pool _instances;

    DESCRIBE(ObjectPool, Component, _prefab, initialSize)
};

}
