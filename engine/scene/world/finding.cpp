#include "engine/scene/world.h"
#include <algorithm>
#include <unordered_map>

namespace engine {

// Finding objects and components.

static std::unordered_map<uint32_t, std::vector<Object*>> tagged; // by the tag's number
static uint32_t numberedVersion = 0;                              // World::OrderVersion when NumberTree() last ran

uint32_t Object::TreeVersion() { return World::OrderVersion + World::ShownVersion; }
uint32_t Object::TreeOrder() const
{
    if (numberedVersion != World::OrderVersion)
        World::NumberTree();
    return _treeOrder;
}

Component* Object::GetOf(const Type& type, int index) const
{
    for (Component* c = _first; c; c = c->_next)
        for (const Type* t = c->_gone ? nullptr : c->_type; t; t = t->_base)
            if (t == &type && index-- == 0)
                return c;
    return nullptr;
}

Maybe<Object> Object::Find(std::string_view path) const
{
    const size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (Object* child : _children)
        if (child->NameText() == first)
            return slash == path.npos ? Maybe(child) : child->Find(path.substr(slash + 1));
    return nullptr;
}

void World::Number(Object& o, uint32_t& next)
{
    o._treeOrder = next++;
    for (Object* child : o._children)
        Number(*child, next);
}
void World::NumberTree()
{
    uint32_t next = 0;
    Number(Root(), next);
    numberedVersion = World::OrderVersion;
}

void World::Collect(const Type& type, Hidden hidden, std::vector<Component*>& found)
{
    if (!type._data)
        return; // a base without any concrete class
    for (const Type* t : type._data->_family)
        for (Component* c : t->_data->_living)
            if (c && (c->_owner->_shown || hidden == Hidden::Too))
                found.push_back(c);
    if (found.size() < 2)
        return;
    const auto before = [](const Component* a, const Component* b) {
        return a->_owner != b->_owner ? a->_owner->TreeOrder() < b->_owner->TreeOrder() : a->_serial < b->_serial;
    };
    if (!std::is_sorted(found.begin(), found.end(), before))
        std::sort(found.begin(), found.end(), before);
}
FoundComponents::FoundComponents(const Type& type, Hidden hidden) { World::Collect(type, hidden, _found); }

// ---- names and tags ----

static Object* FindBelow(const Object& parent, std::string_view path)
{
    if (Object* found = parent.Find(path); found && found->IsShown())
        return found;
    for (size_t i = 0; i < parent.ChildCount(); ++i)
        if (const Object& child = parent.Child(i); child.IsShown())
            if (Object* found = FindBelow(child, path))
                return found;
    return nullptr;
}
Maybe<Object> FindObject(std::string_view path) { return Maybe(FindBelow(World::Root(), path)); }

void World::AddTagged(Object& o)
{
    if (!o._template && !(o._tag == Name()))
        tagged[o._tag.Number()].push_back(&o);
}
void World::RemoveTagged(Object& o)
{
    if (!o._template && !(o._tag == Name()))
        std::erase(tagged[o._tag.Number()], &o);
}
void Object::SetTag(Name tag)
{
    if (!_gone)
        World::RemoveTagged(*this);
    _tag = tag;
    if (!_gone)
        World::AddTagged(*this);
}
std::vector<Object*> AllTagged(Name tag)
{
    std::vector<Object*> found;
    if (const auto known = tagged.find(tag.Number()); known != tagged.end())
        found = known->second;
    std::erase_if(found, [](const Object* o) { return !o->IsShown(); });
    std::sort(found.begin(), found.end(), [](Object* a, Object* b) { return a->TreeOrder() < b->TreeOrder(); });
    return found;
}
Maybe<Object> FindTagged(Name tag)
{
    const std::vector<Object*> found = AllTagged(tag);
    return Maybe(found.empty() ? nullptr : found.front());
}

}
