#include "world.h"
#include <algorithm>
#include <unordered_map>

namespace engine {

// Making, copying, destroying and finding objects.

namespace {
struct CopyMark {
    uint32_t _copy, _run;
};
std::vector<CopyMark> copyMarks; // by place of the original
uint32_t copyRun = 0;
std::vector<LifeId*> copiedRefs;
std::vector<Object*> going;      // destroyed in this frame
std::vector<Component*> removed; // the same for single components
std::vector<std::pair<double, Ref<Object>>> destroyedLater;
std::unordered_map<uint32_t, std::vector<Object*>> tagged; // by the tag's number
uint32_t numberedVersion = 0;                              // of the tree
}

Component::~Component() = default;
void Component::Show() { _owner->Show(); }
void Component::Hide() { _owner->Hide(); }
void Component::SetShown(bool shown) { _owner->SetShown(shown); }
bool Component::IsShown() const { return _owner->IsShown(); }
void Component::Destroy() { _owner->Destroy(); }
Object* Component::Find(std::string_view path) const { return _owner->Find(path); }

// ---- making ----

Object& World::Root()
{
    static Object* root = nullptr;
    if (!root) {
        SetUpTypes();
        root = new Object;
        root->_shown = true;
    }
    return *root;
}

Component& World::Attach(Object& o, Type& type, Component* (*make)())
{
    static uint32_t nextSerial = 1;
    Component& c = *make();
    c._owner = &o;
    c._type = &type;
    c._serial = nextSerial++;
    c._framePlace = ~0u;
    (o._last ? o._last->_next : o._first) = &c;
    o._last = &c;
    if (!o._template) {
        c._typePlace = type._data->_living.size();
        type._data->_living.push_back(&c);
    }
    return c;
}

Object& World::MakeTemplate(Name name, Object* parent)
{
    Object& o = *new Object;
    o._name = name;
    o._template = true;
    o._parent = parent;
    if (parent)
        parent->_children.push_back(&o);
    return o;
}

Object& World::MakeObject(Name name, Object* parent)
{
    Object& o = MakeTemplate(name, parent);
    o._template = false;
    o._shown = parent->_shown;
    ++World::TreeVersion;
    if (parent->_gone)
        MarkGone(o); // it ends with its parent
    return o;
}
Object& Make(Name name, Object* parent) { return World::MakeObject(name, parent ? parent : &World::Root()); }

void Object::SetParent(Object* parent, Keep keep)
{
    parent = parent ? parent : &World::Root();
    for (Object* p = parent; p; p = p->_parent)
        if (p == this || p->_gone || p->_destroying || p->_template)
            return LogError("an object can't become a child of itself, of a destroyed or of a packed one");
    if (_gone || _destroying || _template || parent == _parent)
        return;
    const Matrix was = WorldMatrix();
    const Turn turn = WorldRotation();
    const Point size = Size();
    std::erase(_parent->_children, this);
    _parent = parent;
    parent->_children.push_back(this);
    ++World::TreeVersion;
    Moved();
    if (keep == Keep::World) {
        const Place place = World::PlaceBelow(*parent, was, turn, _place._scale);
        SetPosition(place._position);
        SetRotation(place._turn);
        SetScale(place._scale);
        if (HasRect() && !(size == Point{}))
            SetSize(size);
    }
    Object* self = this;
    if (parent->_shown && _on && !_shown)
        World::WasShown(&self, 1);
    else if (!parent->_shown && _shown)
        World::WasHidden(*this);
}

int Object::Index() const
{
    if (!_parent)
        return 0;
    return int(std::find(_parent->_children.begin(), _parent->_children.end(), this) - _parent->_children.begin());
}
void Object::SetIndex(int index)
{
    if (!_parent)
        return;
    std::vector<Object*>& all = _parent->_children;
    const auto from = all.begin() + Index(), to = all.begin() + std::clamp(index, 0, int(all.size()) - 1);
    if (from == to)
        return;
    from < to ? std::rotate(from, from + 1, to + 1) : std::rotate(to, from, from + 1);
    ++World::TreeVersion;
}

void Object::SetLayer(Name layer)
{
    _layer = layer;
    _layerBits = layer == Name() ? 0 : LayerBit(layer);
    ++World::TreeVersion;
}
void Object::SetOrder(int order)
{
    World::TreeVersion += _order != order;
    _order = order;
}
uint32_t Object::TreeVersion() { return World::TreeVersion; }
uint32_t Object::TreeOrder() const
{
    if (numberedVersion != World::TreeVersion)
        World::NumberTree();
    return _treeOrder;
}

Component& Object::AddOf(Type& type, Component* (*make)())
{
    Component& c = World::Attach(*this, type, make);
    Object* self = this;
    if (_gone)
        World::MarkGone(c);
    else if (_shown)
        World::WasShown(&self, 1);
    return c;
}

// ---- copying ----

Object& World::CopyOne(const Object& from, Object* parent, bool asTemplate)
{
    Object& o = *new Object;
    o._place = from._place;
    o._rect = from._rect;
    o._name = from._name;
    o._tag = from._tag;
    o._origin = from._origin == Name() ? from._name : from._origin;
    o._layer = from._layer;
    o._layerBits = from._layerBits;
    o._order = from._order;
    o._placed = from._placed;
    o._realTime = from._realTime;
    o._on = from._on;
    o._template = asTemplate;
    o._parent = parent;
    AddTagged(o);
    copyMarks[from.Id()._place] = {o.Id()._place, copyRun};
    for (const Component* c = from._first; c; c = c->_next) {
        if (c->_gone)
            continue;
        Component& made = Attach(o, *c->_type, c->_type->_make);
        copyMarks[c->Id()._place] = {made.Id()._place, copyRun};
        char* to = reinterpret_cast<char*>(&made);
        const char* old = reinterpret_cast<const char*>(c);
        for (const CopyStep& step : c->_type->_data->_steps)
            if (!step._kind)
                __builtin_memcpy(to + step._offset, old + step._offset, step._size);
            else
                CopyValue(*step._kind, to + step._offset, old + step._offset, copiedRefs);
    }
    o._children.reserve(from._children.size());
    for (const Object* child : from._children)
        o._children.push_back(&CopyOne(*child, &o, asTemplate));
    return o;
}

static void BeginCopy()
{
    ++copyRun;
    copiedRefs.clear();
    copyMarks.resize(Lives::PlaceCount());
}

/// References to something inside the original now point to its copy.
void World::PointIntoCopy()
{
    for (LifeId* ref : copiedRefs)
        if (ref->_place < copyMarks.size() && copyMarks[ref->_place]._run == copyRun && Lives::Find(*ref)) {
            const uint32_t copy = copyMarks[ref->_place]._copy;
            *ref = {copy, Lives::_places[copy]._use};
        }
}

Object& World::CopyTree(const Object& original, Object* parent, bool asTemplate, const Place* place)
{
    BeginCopy();
    Object* o = &CopyOne(original, parent, asTemplate);
    PointIntoCopy();
    if (parent)
        parent->_children.push_back(o);
    if (place) {
        o->SetPosition(place->_position);
        o->SetRotation(place->_turn);
        o->SetScale(place->_scale);
    }
    if (!asTemplate) {
        ++World::TreeVersion;
        if (parent->_gone)
            MarkGone(*o); // it ends with its parent
        else if (parent->_shown)
            WasShown(&o, 1);
    }
    return *o;
}
Object& Copy(const Object& original, Object* parent)
{
    return World::CopyTree(original, parent ? parent : &World::Root(), false);
}

Object& CopyTo(const Object& original, Object* parent, Point3 position, Turn turn)
{
    const Place place{position, turn, original.Scale()};
    return World::CopyTree(original, parent ? parent : &World::Root(), false, &place);
}
Object& Copy(const Object& original, Object* parent, Keep keep)
{
    parent = parent ? parent : &World::Root();
    if (keep == Keep::Local)
        return Copy(original, parent);
    const Place place = World::PlaceBelow(*parent, original.WorldMatrix(), original.WorldRotation(), original.Scale());
    return World::CopyTree(original, parent, false, &place);
}

void World::CopyChildren(const Object& original, Object& parent)
{
    BeginCopy();
    std::vector<Object*> made;
    for (const Object* child : original._children)
        made.push_back(&CopyOne(*child, &parent, false));
    PointIntoCopy();
    parent._children.insert(parent._children.end(), made.begin(), made.end());
    ++World::TreeVersion;
    if (parent._shown)
        WasShown(made.data(), made.size());
}

// ---- destroying ----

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
    World::MarkGone(*this); // no foreign code runs in here
    ++World::TreeVersion;
    going.push_back(this);
    World::EndJobs(*this);
}

void World::DestroyScene(bool all)
{
    std::vector<Object*> roots;
    for (Object* o : Root()._children)
        if (all || !o->_survives)
            roots.push_back(o);
    for (Object* o : roots)
        o->Destroy(); // one may have destroyed others
    FreeGone();
}

void Object::DestroyNow()
{
    if (_destroying || _gone || _template)
        return; // called from its own OnDisable
    Destroy();
    World::CallDestroyed(*this); // memory still waits for the end of the frame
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
        return; // by its own OnDisable
    World::MarkGone(*this);
    ++World::TreeVersion;
    removed.push_back(this);
    Jobs::EndAll(*this);
}
static void FreeRemoved()
{
    std::erase_if(removed, [](Component* c) { return World::FreeOne(*c); });
}
/// False: a routine still uses its memory.
bool World::FreeOne(Component& c)
{
    Object& o = *c._owner;
    if (o._gone || c._inside)
        return o._gone; // freed with its object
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

// ---- finding ----

Component* Object::GetOf(const Type& type, int index) const
{
    for (Component* c = _first; c; c = c->_next)
        for (const Type* t = c->_gone ? nullptr : c->_type; t; t = t->_base)
            if (t == &type && index-- == 0)
                return c;
    return nullptr;
}

Object* Object::Find(std::string_view path) const
{
    const size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (Object* child : _children)
        if (child->NameText() == first)
            return slash == path.npos ? child : child->Find(path.substr(slash + 1));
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
    numberedVersion = World::TreeVersion;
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
Object* FindObject(std::string_view path) { return FindBelow(World::Root(), path); }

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
Object* FindTagged(Name tag)
{
    const std::vector<Object*> found = AllTagged(tag);
    return found.empty() ? nullptr : found.front();
}

}
