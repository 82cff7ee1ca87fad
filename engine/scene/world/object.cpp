#include "engine/scene/world.h"
#include <algorithm>
#include <stdexcept>

namespace engine {

// Making, moving and copying objects.

namespace {
struct CopyMark {
    uint32_t _copy, _run;
};
std::vector<CopyMark> copyMarks; // the index is the original's LifeId::_place
uint32_t copyRun = 0;
std::vector<LifeId*> copiedRefs;
}

Component::~Component() = default;
void Component::Show() { _owner->Show(); }
void Component::Hide() { _owner->Hide(); }
void Component::SetShown(bool shown) { _owner->SetShown(shown); }
bool Component::IsShown() const { return _owner->IsShown(); }
void Component::Destroy() { _owner->Destroy(); }
Maybe<Object> Component::Find(std::string_view path) const { return _owner->Find(path); }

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
    Component& c = *make();
    c._owner = &o;
    c._type = &type;
    c._serial = NextSerial++;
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
    ++World::OrderVersion;
    if (parent->_gone)
        MarkGone(o); // it ends with its parent
    return o;
}
Object& Make(Name name, Object* parent) { return World::MakeObject(name, parent ? parent : &World::Root()); }

void Object::SetParent(Object* parent, Keep keep)
{
    parent = parent ? parent : &World::Root();
    // An object in a tree that is being destroyed may still move within that tree. For example, a dragged object
    // can go back to its old parent.
    const auto liesIn = [this](const Object* tree) {
        const Object* above = _parent;
        while (above && above != tree)
            above = above->_parent;
        return above != nullptr;
    };
    for (Object* p = parent; p; p = p->_parent)
        if (p == this || p->_gone || (p->_destroying && !liesIn(p)) || p->_template)
            return LogError("an object can't become a child of itself, of a destroyed or of a packed one");
    if (_gone || _destroying || _template || parent == _parent)
        return;
    const Matrix was = WorldMatrix();
    const Turn turn = WorldRotation();
    const Point size = Size();
    std::erase(_parent->_children, this);
    _parent = parent;
    parent->_children.push_back(this);
    ++World::OrderVersion;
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
    ++World::OrderVersion;
}

void Object::SetLayer(Name layer)
{
    _layer = layer;
    _layerBits = layer == Name() ? 0 : LayerBit(layer);
    ++World::ShownVersion;
}
void Object::SetOrder(int order)
{
    World::ShownVersion += _order != order;
    _order = order;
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

/// Ends copying that would go on for ever: by mistake, a data file may have an object copied by its own component.
class Nesting {
public:
    Nesting(const Object& original, const Object* parent)
    {
        constexpr int Deepest = 20, Most = 5000;
        for (; parent; parent = parent->Parent())
            if (parent == &original)
                throw std::logic_error("an object can't be copied into itself");
        _made = _depth ? _made + 1 : 0;
        if (_depth == Deepest || _made > Most)
            throw std::logic_error("copies keep making copies in OnCreate");
        ++_depth;
    }
    ~Nesting() { --_depth; }
    Nesting(const Nesting&) = delete;

private:
    static inline int _depth = 0, _made = 0;
};

/// Corrects the references in a new copy: those that point into the original then point to the same part of the copy.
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
    const Nesting nesting(original, parent);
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
        ++World::OrderVersion;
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
    ++World::OrderVersion;
    if (parent._shown)
        WasShown(made.data(), made.size());
}

}
