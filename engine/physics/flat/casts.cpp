#include "engine/physics/physics.h"
#include "flat.h"
#include <algorithm>
#include <utility>

namespace engine {

// Casts through the flat world. Lists of hits are used again by the next cast, so that nothing is allocated.

struct CastHits::Buffer {
    std::vector<CastHit> _hits;
};
// Never deleted, because other static objects may still need it when the program ends.
static std::vector<CastHits::Buffer*>& spare = *new std::vector<CastHits::Buffer*>;

CastHits::CastHits()
{
    if (spare.empty())
        spare.push_back(new Buffer);
    _buffer = spare.back();
    spare.pop_back();
}
CastHits::CastHits(CastHits&& other) noexcept : _buffer(std::exchange(other._buffer, nullptr)) {}
CastHits::~CastHits()
{
    if (!_buffer)
        return;
    _buffer->_hits.clear();
    spare.push_back(_buffer);
}
const CastHit* CastHits::begin() const { return _buffer->_hits.data(); }
const CastHit* CastHits::end() const { return begin() + _buffer->_hits.size(); }

void CastHits::Add(const CastHit& hit)
{
    for (CastHit& known : _buffer->_hits)
        if (known._collider == hit._collider) { // another piece of the same collider
            if (hit._distance < known._distance)
                known = hit;
            return;
        }
    _buffer->_hits.push_back(hit);
}
/// The hits are nearly in order already, and std::stable_sort would allocate.
template <class F>
static void SortHits(std::vector<CastHit>& hits, F isBefore)
{
    for (size_t i = 1; i < hits.size(); ++i)
        for (size_t k = i; k > 0 && isBefore(hits[k], hits[k - 1]); --k)
            std::swap(hits[k], hits[k - 1]);
}
void CastHits::Sort()
{
    SortHits(_buffer->_hits, [](const CastHit& a, const CastHit& b) { return a._distance < b._distance; });
}

bool CastFilter::Takes(const Slot& slot) const
{
    if (slot._trigger && !_triggers)
        return false;
    if (_layers._bits != ~0u && !(_layers._bits & slot._layer))
        return false;
    if (_except)
        for (const Object* object = slot._object; object; object = object->Parent())
            if (object == _except)
                return false;
    return true;
}

namespace {
FlatSpace& Fresh()
{
    auto& space = static_cast<FlatSpace&>(Space::Flat());
    space.Flush();
    return space;
}

struct Moving { // a ray, a circle or a box
    Point _from, _direction;
    float _length;
    float _radius = 0;
    const FlatPiece* _box = nullptr;
    Point _around = {};
};

CastHit HitOf(const Slot& slot, const Moving& moving, const FlatHit& hit)
{
    const Point at = moving._from + moving._direction * hit._distance - hit._normal * moving._radius;
    return {slot._collider, slot._object, slot._body.Get(), hit._distance > 0 ? at : moving._from,
            hit._normal,    hit._distance};
}

template <class F>
void Walk(const Moving& moving, const CastFilter& filter, float& length, F found)
{
    const FlatSpace& space = Fresh();
    space.Boxes().Along(moving._from, moving._direction, length, moving._around, [&](int leaf) {
        const Slot& slot = space.SlotOf(leaf);
        const FlatPiece& piece = space.PieceOf(leaf);
        FlatHit hit;
        const bool met = moving._box ? Cast(piece, *moving._box, moving._direction, length, hit)
                                     : Cast(piece, moving._from, moving._direction, moving._radius, length, hit);
        if (met && filter.Takes(slot))
            found(slot, hit);
    });
}

CastHit First(const Moving& moving, const CastFilter& filter)
{
    CastHit first;
    float length = moving._length;
    Walk(moving, filter, length, [&](const Slot& slot, const FlatHit& hit) {
        if (first && hit._distance >= first._distance)
            return;
        first = HitOf(slot, moving, hit);
        length = hit._distance;
    });
    return first;
}
CastHits Every(const Moving& moving, const CastFilter& filter)
{
    CastHits hits;
    float length = moving._length;
    Walk(moving, filter, length, [&](const Slot& slot, const FlatHit& hit) { hits.Add(HitOf(slot, moving, hit)); });
    hits.Sort();
    return hits;
}

FlatPiece BoxPiece(Point middle, Point size, float angle)
{
    const Point x = DirectionOf(angle) * (size._x / 2), y = DirectionOf(angle + 90) * (size._y / 2);
    return {4, {middle - x - y, middle + x - y, middle + x + y, middle - x + y}};
}
Moving BoxMoving(const FlatPiece& box, Point from, Point direction, float length)
{
    const Rectangle area = BoundsOf(box);
    return {from, Direction(direction), length, 0, &box, Point{area._width, area._height} / 2};
}
Moving RayOf(Point from, Point direction, float length) { return {from, Direction(direction), length}; }
Moving CircleOf(Point from, float radius, Point direction, float length)
{
    return {from, Direction(direction), length, radius, nullptr, {radius, radius}};
}
}

CastHit Physics::Ray(Point from, Point direction, float length, const CastFilter& filter)
{
    return First(RayOf(from, direction, length), filter);
}
CastHit Physics::Line(Point from, Point to, const CastFilter& filter)
{
    return First(RayOf(from, to - from, Distance(from, to)), filter);
}
CastHit Physics::Circle(Point from, float radius, Point direction, float length, const CastFilter& filter)
{
    return First(CircleOf(from, radius, direction, length), filter);
}
CastHit Physics::Box(Point from, Point size, float angle, Point direction, float length, const CastFilter& filter)
{
    const FlatPiece box = BoxPiece(from, size, angle);
    return First(BoxMoving(box, from, direction, length), filter);
}
CastHits Physics::RayAll(Point from, Point direction, float length, const CastFilter& filter)
{
    return Every(RayOf(from, direction, length), filter);
}
CastHits Physics::LineAll(Point from, Point to, const CastFilter& filter)
{
    return Every(RayOf(from, to - from, Distance(from, to)), filter);
}
CastHits Physics::CircleAll(Point from, float radius, Point direction, float length, const CastFilter& filter)
{
    return Every(CircleOf(from, radius, direction, length), filter);
}
CastHits Physics::BoxAll(Point from, Point size, float angle, Point direction, float length, const CastFilter& filter)
{
    const FlatPiece box = BoxPiece(from, size, angle);
    return Every(BoxMoving(box, from, direction, length), filter);
}

// ---- colliders at a place ----

CastHits Physics::InCircle(Point middle, float radius, const CastFilter& filter)
{
    return CircleAll(middle, radius, {}, 0, filter);
}
CastHits Physics::InBox(Point middle, Point size, float angle, const CastFilter& filter)
{
    return BoxAll(middle, size, angle, {}, 0, filter);
}
CastHits Physics::AllAt(Point place, const CastFilter& filter)
{
    CastHits hits = RayAll(place, {}, 0, filter);
    hits.SortByDepth();
    return hits;
}
Collider* Physics::At(Point place, const CastFilter& filter)
{
    const CastHits hits = AllAt(place, filter);
    return hits.empty() ? nullptr : hits[0]._collider;
}

/// Puts the hits that are nearest to the camera first. Cameras look along z; at equal depth, what is drawn later lies
/// in front.
void CastHits::SortByDepth()
{
    const auto isNearer = [](const CastHit& a, const CastHit& b) {
        const float depth = a._object->WorldPosition()._z - b._object->WorldPosition()._z;
        if (depth != 0)
            return depth < 0;
        const int order = a._object->Order() - b._object->Order();
        return order != 0 ? order > 0 : a._object->TreeOrder() > b._object->TreeOrder();
    };
    SortHits(_buffer->_hits, isNearer);
}

}
