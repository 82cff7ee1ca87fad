#include "games/match_kit/object_pool.h"
#include "engine/motion/tween.h"

namespace match_kit {

COMPONENT(ObjectPool);

void ObjectPool::OnStart()
{
    for (int made = int(Owner().ChildCount()); made < initialSize; ++made)
        _instances.Return(Copy(*_prefab, &Owner()));
}

Object& ObjectPool::GetObject()
{
    Object& object = _instances.Take(&Owner());
    object.SetScale(_prefab->Scale());
    object.SetRotation(_prefab->Rotation());
    return object;
}

Object& ObjectPool::Lend(Point at, float seconds)
{
    Object& object = GetObject();
    object.SetPosition(at);
    After(seconds, [this, &object] { ReturnObject(object); });
    return object;
}

void ObjectPool::ReturnObject(Object& object)
{
    Tween::StopAll(object);
    if (object.IsOn())
        _instances.Return(object);
}

void ObjectPool::Return(Object& object) { object.GetAbove<ObjectPool>()->ReturnObject(object); }

void ObjectPool::Reset()
{
    StopAll();
    for (size_t i = 0; i < Owner().ChildCount(); ++i)
        ReturnObject(Owner().Child(i));
}

}
