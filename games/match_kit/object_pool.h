#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/scene/pool.h"

namespace match_kit {

/// Lends copies of an object. A copy that has come back is lent again, so that fewer copies have to be made. All copies
/// are child objects of the object that has this component.
class ObjectPool final : public Component {
public:
    Object& GetObject(); // returns the copy that came back last, or a new one; its angle and size are reset
    Object& Lend(Point at, float seconds); // lends a copy that returns to the pool after this many seconds
    void ReturnObject(Object& object);
    static void Return(Object& object); // returns an object to the pool that it came from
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
