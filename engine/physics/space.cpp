#include "space.h"
#include <algorithm>
#include <functional>
#include <utility>

namespace engine {

// Which colliders and bodies take part, and where they are.

// ---- joining and leaving ----

static AnyBody* BodyOf(const Collider& collider)
{
    if (collider.IsFlat())
        return collider.Owner().GetAbove<Body>();
    return collider.Owner().GetAbove<Body3>();
}
/// Whether the collider's body is switched off: its colliders take no part until it is switched on.
static bool IsWaiting(const Collider& collider)
{
    const AnyBody* body = BodyOf(collider);
    return body && !body->IsOn();
}

void Space::Join(Collider& collider)
{
    if (IsWaiting(collider)) {
        _waiting.push_back(&collider);
        return;
    }
    int place = int(_slots.size());
    if (_freeSlots.empty())
        _slots.emplace_back();
    else {
        // Take the lowest free slot. Contacts are reported in the order of the slots, and older colliders should come
        // first.
        std::pop_heap(_freeSlots.begin(), _freeSlots.end(), std::greater<>());
        place = _freeSlots.back();
        _freeSlots.pop_back();
    }
    Slot& slot = _slots[place];
    slot = {};
    slot._collider = &collider;
    slot._object = &collider.Owner();
    slot._owner = slot._object;
    slot._trigger = collider.IsTrigger();
    collider._slot = place;
    _stale = true;
}

void Space::Leave(Collider& collider)
{
    if (collider._slot < 0) {
        std::erase(_waiting, Ref<Collider>(&collider));
        return;
    }
    Slot& slot = _slots[collider._slot];
    slot._name = slot._object->_name;
    slot._tag = slot._object->Tag();
    DropSolid(slot);
    if (slot._part && !slot._part->_body)
        DropPart(slot._part);
    else if (slot._part)
        slot._part->_stale = true;
    slot._part = nullptr;
    DropLeaves(slot);
    slot._collider = nullptr;
    slot._object = nullptr;
    _retired.push_back(collider._slot); // others are still told that it left
    collider._slot = -1;
}

void Space::JoinWaiting()
{
    const std::vector<Ref<Collider>> waiting = std::exchange(_waiting, {});
    for (const Ref<Collider>& collider : waiting)
        if (collider && collider->_slot < 0)
            Join(*collider);
}

/// Finds hidden colliders, too, and all colliders of an object that has several.
static std::vector<Collider*> CollidersBelow(const Object& object)
{
    std::vector<Collider*> found;
    for (const Collider* first : object.GetAllBelow<Collider>(Hidden::Too))
        for (int index = 0; Component* each = first->Owner().GetOf(Described::TypeOf<Collider>(), index); ++index)
            found.push_back(static_cast<Collider*>(each));
    return found;
}

void Space::Join(AnyBody& body)
{
    Part& part = NewPart(body.Owner(), &body);
    body._part = &part;
    for (const Collider* collider : CollidersBelow(body.Owner()))
        if (collider->_slot >= 0 && collider->IsFlat() == body.IsFlat())
            _slots[collider->_slot]._bodyKnown = false;
    _stale = true;
}

void Space::Leave(AnyBody& body)
{
    Part* part = body._part;
    if (!part)
        return;
    const bool isOut = !body.IsOn();
    for (Collider* collider : CollidersBelow(body.Owner())) {
        if (collider->IsFlat() != body.IsFlat() || collider->_slot < 0 || _slots[collider->_slot]._body.Get() != &body)
            continue;
        Slot& slot = _slots[collider->_slot];
        DropSolid(slot);
        slot._part = nullptr;
        slot._bodyKnown = false;
        if (isOut) {
            Leave(*collider);
            _waiting.push_back(collider);
        }
    }
    body._part = nullptr;
    DropPart(part);
    _stale = true;
}

Part& Space::NewPart(Object& object, AnyBody* body)
{
    Part& part = *_parts.emplace_back(new Part);
    part._place = _parts.size() - 1;
    part._object = &object;
    part._body = body;
    part._from = part._to = SeatOf(object, {});
    part._version = part._noted = object.PlaceVersion();
    part._nested = object.Parent() && object.Parent()->GetAbove<AnyBody>();
    Make(part);
    return part;
}
void Space::DropPart(Part* part)
{
    WakeTouching(*part);
    Remove(*part);
    const size_t place = part->_place;
    std::swap(_parts[place], _parts.back());
    _parts[place]->_place = place;
    _parts.pop_back();
}

void Space::Reshape(Collider& collider)
{
    if (collider._slot < 0)
        return;
    _slots[collider._slot]._reshaped = true;
    _stale = true;
}
void Space::Renew(Collider& collider)
{
    if (collider._slot < 0)
        return;
    Slot& slot = _slots[collider._slot];
    DropSolid(slot);
    slot._trigger = collider.IsTrigger();
    Reshape(collider);
}

void Space::SettleAll()
{
    for (const std::unique_ptr<Part>& part : _parts)
        part->_stale = true;
}

// ---- pieces ----

int Space::AddLeaf(int slot)
{
    int place = int(_leaves.size());
    if (_freeLeaves.empty())
        _leaves.emplace_back();
    else {
        place = _freeLeaves.back();
        _freeLeaves.pop_back();
    }
    _leaves[place] = {nullptr, slot, _slots[slot]._leaf};
    return _slots[slot]._leaf = place;
}
void Space::DropLeaves(Slot& slot)
{
    while (slot._leaf >= 0) {
        Hide(slot._leaf);
        _freeLeaves.push_back(slot._leaf);
        slot._leaf = _leaves[slot._leaf]._next;
    }
}
void Space::SetBox(int leaf, const Box& box)
{
    Leaf& own = _leaves[leaf];
    if (own._node)
        _tree.Move(own._node, box);
    else
        own._node = _tree.Add(box, leaf);
}
void Space::Hide(int leaf)
{
    if (Tree::Leaf node = std::exchange(_leaves[leaf]._node, nullptr))
        _tree.Remove(node);
}

// ---- reading places ----

void Space::FindBody(Slot& slot)
{
    slot._bodyKnown = true;
    AnyBody* body = BodyOf(*slot._collider);
    if (slot._body.Get() == body && slot._placed)
        return;
    DropSolid(slot);
    if (slot._part && !slot._part->_body)
        DropPart(slot._part);
    slot._part = nullptr;
    slot._body = body;
    slot._moves |= body != nullptr;
    slot._solidStale = true;
}

void Space::Refresh(int place, bool solved, bool treeChanged)
{
    Slot& slot = _slots[place];
    const uint32_t version = slot._object->PlaceVersion();
    if (treeChanged) {
        slot._layer = slot._object->LayerBits();
        slot._apart = ApartFrom(slot._layer);
    }
    const bool moved = version != slot._version;
    if (!moved && !slot._reshaped && slot._bodyKnown && !slot._swept)
        return;
    _newest = std::max(_newest, version);
    if (!slot._bodyKnown || (moved && treeChanged))
        FindBody(slot);
    if (slot._reshaped || (moved && slot._followsRect))
        ReadShape(place);
    slot._moves |= moved && slot._placed && !solved;
    slot._solidStale |= !solved;
    const Part* part = slot._body ? slot._body->_part : nullptr;
    slot._sweep = part && solved ? part->_moved : Point3{};
    slot._version = version;
    slot._reshaped = false;
    slot._placed = true;
    Place(slot);
}

void Space::Flush(bool solved)
{
    const bool treeChanged = _treeVersion != Object::TreeVersion();
    if (!_stale && !treeChanged && _placesVersion == Object::PlacesVersion())
        return;
    if (treeChanged && !_waiting.empty())
        JoinWaiting();
    for (size_t i = 0; i < _slots.size(); ++i)
        if (_slots[i]._collider)
            Refresh(int(i), solved, treeChanged);
    _stale = false;
    _treeVersion = Object::TreeVersion();
    _placesVersion = Object::PlacesVersion();
}

}
