#include "engine/scene/world.h"
#include <algorithm>

namespace engine {

// Destroying objects and removing components. Their memory is freed later, in FreeGone().

namespace {
std::vector<Object*> going;      // destroyed in this frame
std::vector<Component*> removed; // removed components whose memory must still be freed
std::vector<std::pair<double, Ref<Object>>> destroyedLater;
}

void World::MarkGone(Component& c)
{
    if (c._gone)
        return; // it was removed before
    c._gone = true;
    Lives::End(c.Id());
    TypeData& data = *c._type->_data;
    data._living[c._typePlace] = nullptr;
    ++data._holes;
}
void World::MarkGone(Object& o)
{
    for (Component* c = o._first; c; c = c->_next)
        MarkGone(*c);
    for (Object* child : o._children)
        MarkGone(*child);
    o._gone = true;
    RemoveTagged(o);
    Lives::End(o.Id());
}

void World::EndJobs(Object& o)
{
    for (Component* c = o._first; c; c = c->_next)
        Jobs::EndAll(*c);
    for (Object* child : o._children)
        EndJobs(*child);
}

void Object::Destroy()
{
    if (_destroying || _gone)
        return;
    if (_template)
        return LogError("a packed object can't be destroyed, only its copies");
    _destroying = true;
    World::WasHidden(*this);
    if (_parent) {
        std::erase(_parent->_children, this);
        _parent = nullptr;
    }
    World::MarkGone(*this); // calls no hooks, so nothing else can change the tree meanwhile
    ++World::ShownVersion;
    going.push_back(this);
    World::EndJobs(*this);
}

void World::DestroyRoots(bool all)
{
    std::vector<Object*> roots;
    for (Object* o : Root()._children)
        if (all || !o->_survives)
            roots.push_back(o);
    for (Object* o : roots)
        o->Destroy(); // does nothing if a hook of an earlier root has destroyed this one
}
void World::DestroyScene(bool all)
{
    DestroyRoots(all);
    FreeGone();
}

void Object::DestroyNow()
{
    if (_destroying || _gone || _template)
        return; // an OnDisable can call this while the object is already being destroyed
    Destroy();
    World::CallDestroyed(*this); // calls OnDestroy now; the memory is still freed in FreeGone()
}

void Object::DestroyAfter(float seconds) { destroyedLater.push_back({Time::Now() + seconds, this}); }
void World::DestroyDue()
{
    std::vector<Ref<Object>> due;
    std::erase_if(destroyedLater, [&due](const auto& later) {
        if (later.first <= Time::Now())
            due.push_back(later.second);
        return later.first <= Time::Now();
    });
    for (const Ref<Object> o : due)
        if (o)
            o->Destroy();
}

void Component::Remove()
{
    if (_gone)
        return;
    if (_owner->_template)
        return LogError("a packed object keeps its components, only its copies lose some");
    _on = false;
    _leaving = true;
    if (_enabled)
        World::Disable(*this);
    if (_gone)
        return; // its OnDisable has already removed or destroyed it
    World::MarkGone(*this);
    ++World::ShownVersion;
    removed.push_back(this);
    Jobs::EndAll(*this);
}
static void FreeRemoved()
{
    std::erase_if(removed, [](Component* c) { return World::FreeOne(*c); });
}
/// Frees a removed component. Returns false if this must be tried again later, because a routine of the component
/// hasn't ended.
bool World::FreeOne(Component& c)
{
    Object& o = *c._owner;
    if (o._gone || c._inside)
        return o._gone; // if the object is gone, FreeTree() frees the component with it
    Component* before = nullptr;
    for (Component* each = o._first; each != &c; each = each->_next)
        before = each;
    (before ? before->_next : o._first) = c._next;
    if (o._last == &c)
        o._last = before;
    delete &c;
    return true;
}

void World::CallDestroyed(Component& c)
{
    if (!c._created)
        return;
    c._created = false;
    if (c._type->_hooks & HookDestroy)
        CallHook(c, HookDestroy);
}
void World::CallDestroyed(Object& o)
{
    for (Component* c = o._first; c; c = c->_next)
        CallDestroyed(*c);
    for (Object* child : o._children)
        CallDestroyed(*child);
}

bool World::InUse(const Object& o)
{
    for (const Component* c = o._first; c; c = c->_next)
        if (c->_inside)
            return true;
    return std::any_of(o._children.begin(), o._children.end(), [](const Object* child) { return InUse(*child); });
}

void World::FreeTree(Object& o)
{
    for (Object* child : o._children)
        FreeTree(*child);
    for (Component* c = o._first; c;) {
        Component* next = c->_next;
        delete c;
        c = next;
    }
    delete &o;
}

static void CloseHoles(TypeData& data, uint32_t Component::* typePlace)
{
    if (data._holes * 2 <= data._living.size())
        return;
    std::erase(data._living, nullptr);
    for (size_t i = 0; i < data._living.size(); ++i)
        data._living[i]->*typePlace = i;
    data._holes = 0;
}

void World::FreeGone()
{
    if (going.empty() && removed.empty())
        return;
    for (size_t i = 0, j = 0; i < going.size() || j < removed.size();) // OnDestroy may destroy more
        if (i < going.size())
            CallDestroyed(*going[i++]);
        else
            CallDestroyed(*removed[j++]);
    ForgetStarts();
    FreeRemoved();
    std::vector<Object*> batch;
    batch.swap(going);
    for (Object* o : batch)
        if (InUse(*o))
            going.push_back(o);
        else
            FreeTree(*o);
    for (Type* type : Component::_type_._data->_family)
        CloseHoles(*type->_data, &Component::_typePlace);
}

}
