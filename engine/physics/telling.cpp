#include "engine/scene/world.h"
#include "space.h"
#include <algorithm>
#include <functional>
#include <unordered_map>

namespace engine {

// After each physics step, tells components which colliders met or parted. The components may then hide, destroy or
// move any object, even their own.

// ---- who listens ----

namespace {
/// Where HearsTrigger and HearsCollision begin in a component, in bytes from its start. This is looked up once for each
/// type, because a dynamic_cast for each call would be slow.
struct Ears {
    ptrdiff_t _triggers = 0, _collisions = 0; // 0: it doesn't listen
};
template <class Hears>
ptrdiff_t OffsetOf(Component& component)
{
    auto* hears = dynamic_cast<Hears*>(&component);
    return hears ? reinterpret_cast<char*>(hears) - reinterpret_cast<char*>(&component) : 0;
}
const Ears& EarsOf(Component& component)
{
    static std::unordered_map<const Type*, Ears> known;
    const auto [entry, isNew] = known.try_emplace(&component.GetType());
    if (isNew)
        entry->second = {OffsetOf<HearsTrigger>(component), OffsetOf<HearsCollision>(component)};
    return entry->second;
}
template <class Hears>
Hears& At(Component& component, ptrdiff_t offset)
{
    return *reinterpret_cast<Hears*>(reinterpret_cast<char*>(&component) + offset);
}

template <class F>
void EachComponent(const Object& object, F call)
{
    for (int i = 0; Component* c = object.GetOf(Described::TypeOf<Component>(), i); ++i)
        call(*c);
}

enum class Moment { End, Begin, During };
}

const Slot& Space::Listening(int place)
{
    Slot& slot = _slots[place];
    if (slot._earsVersion == Object::TreeVersion() || !slot._collider)
        return slot;
    slot._earsVersion = Object::TreeVersion();
    slot._hearsTriggers = slot._hearsCollisions = false;
    const auto listen = [&slot](Component& component) {
        const Ears& ears = EarsOf(component);
        slot._hearsTriggers |= ears._triggers != 0;
        slot._hearsCollisions |= ears._collisions != 0;
    };
    EachComponent(*slot._object, listen);
    if (slot._body && &slot._body->Owner() != slot._object)
        EachComponent(slot._body->Owner(), listen);
    return slot;
}
bool Space::HearsCollisions(int place)
{
    const Slot& slot = Listening(place);
    return slot._hearsCollisions || slot._collider->_hit.HasListener();
}

// ---- one call ----

namespace {
void Call(Component& component, const Contact& contact, bool solid, Moment moment)
{
    const Ears& ears = EarsOf(component);
    const ptrdiff_t offset = solid ? ears._collisions : ears._triggers;
    if (offset && solid) {
        auto& hears = At<HearsCollision>(component, offset);
        moment == Moment::End     ? hears.HearApart(contact)
        : moment == Moment::Begin ? hears.HearCollision(contact)
                                  : hears.HearTouching(contact);
    } else if (offset) {
        auto& hears = At<HearsTrigger>(component, offset);
        moment == Moment::End     ? hears.HearTriggerLeave(contact)
        : moment == Moment::Begin ? hears.HearTriggerEnter(contact)
                                  : hears.HearTriggerStay(contact);
    }
}
void RaiseEvent(Collider& collider, const Contact& contact, bool solid, Moment moment)
{
    if (moment == Moment::Begin)
        (solid ? collider._hit : collider._entered).Raise(contact._object);
    else if (moment == Moment::End && !solid)
        collider._left.Raise(contact._object);
}
}

struct Telling {
    Space& _space;
    bool _solid;

    bool Lives(int place) const { return _space._slots[place]._collider; }

    Contact Describe(int place, int otherPlace, const Meeting& meeting, bool isFirst) const
    {
        const Slot& own = _space._slots[place];
        const Slot& other = _space._slots[otherPlace];
        const float way = isFirst ? 1 : -1;
        return {own._collider,
                other._collider,
                other._owner,
                other._body,
                other._object ? other._object->_name : other._name,
                other._object ? other._object->Tag() : other._tag,
                meeting._point,
                meeting._normal * -way,
                meeting._velocity * way,
                Length(meeting._velocity)};
    }

    /// Tells one of the two colliders that they met, still touch or have parted. Returns false if this collider is
    /// gone, or if the other one is gone and `moment` isn't End.
    bool Tell(const Meeting& meeting, bool isFirst, Moment moment)
    {
        const int first = int(meeting._key >> 32), second = int(uint32_t(meeting._key));
        const int own = isFirst ? first : second, other = isFirst ? second : first;
        const auto canHear = [&] { return Lives(own) && (moment == Moment::End || Lives(other)); };
        if (!canHear())
            return false;
        const Slot& slot = _space.Listening(own);
        Collider& collider = *slot._collider;
        const bool listens = _solid ? slot._hearsCollisions : slot._hearsTriggers;
        if (!listens && moment == Moment::During)
            return true;
        const Contact contact = Describe(own, other, meeting, isFirst);
        if (listens) {
            std::vector<Ref<Component>> listeners;
            const auto listen = [&](Component& component) {
                const Ears& ears = EarsOf(component);
                if (_solid ? ears._collisions : ears._triggers)
                    listeners.push_back(&component);
            };
            EachComponent(*slot._object, listen);
            // If the collider got another body after the two met, that body isn't told: it never heard of the
            // beginning.
            const AnyBody* body = slot._body.Get();
            if (body && body == meeting._bodies[isFirst ? 0 : 1].Get() && &body->Owner() != slot._object)
                EachComponent(body->Owner(), listen);
            for (const Ref<Component>& listener : listeners)
                if (listener && canHear())
                    Guarded(listener.Get(), [&] { Call(*listener, contact, _solid, moment); });
        }
        if (canHear())
            RaiseEvent(collider, contact, _solid, moment);
        return true;
    }

    void Ends(const std::vector<Meeting>& before, const std::vector<Meeting>& now)
    {
        for (const Meeting& meeting : before)
            if (!std::binary_search(now.begin(), now.end(), meeting)) {
                if (meeting._told[0])
                    Tell(meeting, true, Moment::End);
                if (meeting._told[1])
                    Tell(meeting, false, Moment::End);
            }
    }
    void Begins(const std::vector<Meeting>& before, std::vector<Meeting>& now)
    {
        for (Meeting& meeting : now) {
            const auto old = std::lower_bound(before.begin(), before.end(), meeting);
            if (old != before.end() && old->_key == meeting._key) {
                meeting._told[0] = old->_told[0];
                meeting._told[1] = old->_told[1];
                meeting._bodies[0] = old->_bodies[0];
                meeting._bodies[1] = old->_bodies[1];
                meeting._isOld = true;
                continue;
            }
            meeting._bodies[0] = _space._slots[meeting._key >> 32]._body;
            meeting._bodies[1] = _space._slots[uint32_t(meeting._key)]._body;
            meeting._told[0] = Tell(meeting, true, Moment::Begin);
            meeting._told[1] = Tell(meeting, false, Moment::Begin);
        }
    }
    void During(std::vector<Meeting>& now)
    {
        for (Meeting& meeting : now) {
            if (meeting._isOld && meeting._told[0])
                Tell(meeting, true, Moment::During);
            if (meeting._isOld && meeting._told[1])
                Tell(meeting, false, Moment::During);
            meeting._isOld = false;
        }
    }
};

void Space::Tell()
{
    const auto isSame = [](const Meeting& a, const Meeting& b) { return a._key == b._key; };
    // A pair can be listed twice, and then only the first entry has the speed. unique() keeps the first.
    std::stable_sort(_nowTouches.begin(), _nowTouches.end());
    _nowTouches.erase(std::unique(_nowTouches.begin(), _nowTouches.end(), isSame), _nowTouches.end());

    // These slots are free at the end of this function. Listeners may retire more slots, which wait for the next step.
    const std::vector<int> retired = _retired;
    Telling triggers{*this, false}, solids{*this, true};
    triggers.Ends(_overlaps, _nowOverlaps);
    solids.Ends(_touches, _nowTouches);
    triggers.Begins(_overlaps, _nowOverlaps);
    solids.Begins(_touches, _nowTouches);
    triggers.During(_nowOverlaps);
    solids.During(_nowTouches);
    std::swap(_overlaps, _nowOverlaps);
    std::swap(_touches, _nowTouches);
    _nowTouches.clear();
    for (const int slot : retired) {
        _freeSlots.push_back(slot);
        std::push_heap(_freeSlots.begin(), _freeSlots.end(), std::greater<>());
    }
    _retired.erase(_retired.begin(), _retired.begin() + retired.size());
}

}
