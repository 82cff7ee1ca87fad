#include "deep.h"
#include "engine/physics/physics.h"

namespace engine {

// Casts through the deep world.

namespace {
DeepSpace& Fresh()
{
    auto& space = static_cast<DeepSpace&>(Space::Deep());
    space.Flush();
    return space;
}

template <class F>
void Walk(Point3 from, Point3 way, float radius, const CastFilter& filter, float& length, F found)
{
    const DeepSpace& space = Fresh();
    if (way == Point3{})
        return;
    space.Boxes().Along(from, way, length, {radius, radius, radius}, [&](int leaf) {
        const Slot& slot = space.SlotOf(leaf);
        DeepHit hit;
        if (!Cast(space.PieceOf(leaf), from, way, radius, length, hit) || !filter.Takes(slot))
            return;
        const Point3 at = from + way * hit._distance - hit._normal * radius;
        found({slot._collider, slot._object, slot._body.Get(), at, hit._normal, hit._distance});
    });
}

CastHits Inside(const btConvexShape& shape, const btTransform& at, const CastFilter& filter)
{
    CastHits hits;
    const DeepSpace& space = Fresh();
    btVector3 min, max;
    shape.getAabb(at, min, max);
    space.Boxes().InBox({FromBullet(min), FromBullet(max)}, [&](int leaf) {
        const Slot& slot = space.SlotOf(leaf);
        if (filter.Takes(slot) && Overlap(shape, at, {}, space.PieceOf(leaf), {}))
            hits.Add({slot._collider, slot._object, slot._body.Get(), FromBullet(at.getOrigin()), {}, 0});
    });
    return hits;
}
}

CastHit Physics3::Sphere(Point3 from, float radius, Point3 direction, float length, const CastFilter& filter)
{
    CastHit first;
    Walk(from, Direction(direction), radius, filter, length, [&](const CastHit& hit) {
        first = hit;
        length = hit._distance;
    });
    return first;
}
CastHits Physics3::SphereAll(Point3 from, float radius, Point3 direction, float length, const CastFilter& filter)
{
    CastHits hits;
    Walk(from, Direction(direction), radius, filter, length, [&](const CastHit& hit) { hits.Add(hit); });
    hits.Sort();
    return hits;
}
CastHit Physics3::Ray(Point3 from, Point3 direction, float length, const CastFilter& filter)
{
    return Sphere(from, 0, direction, length, filter);
}
CastHits Physics3::RayAll(Point3 from, Point3 direction, float length, const CastFilter& filter)
{
    return SphereAll(from, 0, direction, length, filter);
}

CastHits Physics3::InSphere(Point3 middle, float radius, const CastFilter& filter)
{
    return Inside(btSphereShape(radius), btTransform(btQuaternion(0, 0, 0, 1), ToBullet(middle)), filter);
}
CastHits Physics3::InBox(Point3 middle, Point3 size, Turn turn, const CastFilter& filter)
{
    btBoxShape box(ToBullet(size / 2));
    box.setMargin(0);
    return Inside(box, btTransform(ToBullet(turn), ToBullet(middle)), filter);
}

}
