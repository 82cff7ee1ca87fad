#include "space.h"
#include <algorithm>

namespace engine {

// Finds out which colliders overlap a trigger. The solvers can't do this, because they would only notice objects that
// forces move, not those that code moves.

static uint64_t KeyOf(int a, int b) { return uint64_t(std::min(a, b)) << 32 | uint32_t(std::max(a, b)); }

static const Meeting* FindMeeting(const std::vector<Meeting>& meetings, uint64_t key)
{
    const auto found = std::lower_bound(meetings.begin(), meetings.end(), Meeting{key});
    return found != meetings.end() && found->_key == key ? &*found : nullptr;
}

bool Space::Meet(const Slot& a, const Slot& b) const
{
    if (a._apart & b._layer || (a._body && a._body == b._body))
        return false;
    return !a._collider->IgnoresSome() || !a._collider->Ignores(*b._collider);
}

void Space::FindOverlapsOf(int place)
{
    const Slot& own = _slots[place];
    for (int leaf = own._leaf; leaf >= 0; leaf = _leaves[leaf]._next) {
        if (!_leaves[leaf]._node)
            continue;
        const auto& volume = _leaves[leaf]._node->volume;
        _tree.InBox({FromBullet(volume.Mins()), FromBullet(volume.Maxs())}, [&](int found) {
            const int other = _leaves[found]._slot;
            const Slot& slot = _slots[other];
            if (other == place || (slot._trigger && other < place)) // the other trigger finds the pair
                return;
            // Ignore pairs that don't move. Otherwise a fixed trigger on the ground would report the ground in every
            // step.
            if ((!own._moves && !slot._moves) || !Meet(own, slot))
                return;
            const uint64_t key = KeyOf(place, other);
            if (!_nowOverlaps.empty() && _nowOverlaps.back()._key == key)
                return;
            if (Overlap(leaf, found, (own._swept || slot._swept) && !FindMeeting(_overlaps, key)))
                _nowOverlaps.push_back({key});
        });
    }
}

void Space::FindOverlaps()
{
    _nowOverlaps.clear();
    for (size_t i = 0; i < _slots.size(); ++i)
        if (_slots[i]._collider && _slots[i]._trigger)
            FindOverlapsOf(int(i));
    const auto isSame = [](const Meeting& a, const Meeting& b) { return a._key == b._key; };
    std::sort(_nowOverlaps.begin(), _nowOverlaps.end());
    _nowOverlaps.erase(std::unique(_nowOverlaps.begin(), _nowOverlaps.end(), isSame), _nowOverlaps.end());
}

bool Space::Overlap(const Slot& a, const Slot& b) const
{
    for (int leaf = a._leaf; leaf >= 0; leaf = _leaves[leaf]._next)
        for (int other = b._leaf; other >= 0; other = _leaves[other]._next)
            if (_leaves[leaf]._node && _leaves[other]._node && Overlap(leaf, other, false))
                return true;
    return false;
}

bool Space::Touches(int slot, int other) const { return FindMeeting(_touches, KeyOf(slot, other)); }

/// The solvers call this for each pair of solid colliders that touched during a step, unless nobody listens to either.
void Space::Touched(int slot, int other, Point3 point, Point3 normal, Point3 velocity)
{
    const float way = slot < other ? 1 : -1;
    _nowTouches.push_back({KeyOf(slot, other), {}, {}, false, point, normal * way, velocity * way});
}

}
