#include "world.h"
#include <algorithm>

namespace engine {

// Making, copying, destroying and finding objects.

namespace {
struct CopyMark {
    uint32_t _copy, _run;
};
std::vector<CopyMark> copyMarks; // by place of the original
uint32_t copyRun = 0;
std::vector<LifeId*> copiedRefs;
std::vector<Object*> going;   // destroyed in this frame
uint32_t numberedVersion = 0; // of the tree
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
    if (keep == Keep::World)
        World::KeepInWorld(*this, was, turn, size);
    Object* self = this;
    if (parent->_shown && _on && !_shown)
        World::Shown(&self, 1);
    else if (!parent->_shown && _shown)
        World::Hidden(*this);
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
        World::Shown(&self, 1);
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
    o._layer = from._layer;
    o._layerBits = from._layerBits;
    o._order = from._order;
    o._placed = from._placed;
    o._realTime = from._realTime;
    o._on = from._on;
    o._template = asTemplate;
    o._parent = parent;
    copyMarks[from.Id()._place] = {o.Id()._place, copyRun};
    for (const Component* c = from._first; c; c = c->_next) {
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

Object& World::CopyTree(const Object& original, Object* parent, bool asTemplate)
{
    BeginCopy();
    Object* o = &CopyOne(original, parent, asTemplate);
    PointIntoCopy();
    if (parent)
        parent->_children.push_back(o);
    if (!asTemplate) {
        ++World::TreeVersion;
        if (parent->_gone)
            MarkGone(*o); // it ends with its parent
        else if (parent->_shown)
            Shown(&o, 1);
    }
    return *o;
}
Object& Copy(const Object& original, Object* parent)
{
    return World::CopyTree(original, parent ? parent : &World::Root(), false);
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
        Shown(made.data(), made.size());
}

// ---- destroying ----

void World::MarkGone(Component& c)
{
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
    World::Hidden(*this);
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

void World::CallDestroyed(Object& o)
{
    for (Component* c = o._first; c; c = c->_next)
        if (c->_created && c->_type->_hooks & HookDestroy) {
            c->_created = false;
            CallHook(*c, HookDestroy);
        }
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
    if (going.empty())
        return;
    for (size_t i = 0; i < going.size(); ++i) // OnDestroy may destroy more
        CallDestroyed(*going[i]);
    ForgetStarts();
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
        for (const Type* t = c->_type; t; t = t->_base)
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

void World::Collect(const Type& type, std::vector<Component*>& found)
{
    if (!type._data)
        return; // a base without any concrete class
    for (const Type* t : type._data->_family)
        for (Component* c : t->_data->_living)
            if (c && c->_owner->_shown)
                found.push_back(c);
    if (found.size() < 2)
        return;
    if (numberedVersion != World::TreeVersion)
        NumberTree();
    const auto before = [](const Component* a, const Component* b) {
        return a->_owner != b->_owner ? a->_owner->_treeOrder < b->_owner->_treeOrder : a->_serial < b->_serial;
    };
    if (!std::is_sorted(found.begin(), found.end(), before))
        std::sort(found.begin(), found.end(), before);
}
FoundComponents::FoundComponents(const Type& type) { World::Collect(type, _found); }

}
