#include "engine/draw/camera.h"
#include "engine/physics/physics.h"
#include "engine/ui/pointer.h"
#include "flat.h"
#include <cmath>

namespace engine {

// Finds what is under a finger in the scene: the collider nearest to the camera.

namespace {
bool LiesInFront(const Object& a, const Object& b)
{
    return a.Order() != b.Order() ? a.Order() > b.Order() : a.TreeOrder() > b.TreeOrder();
}

/// Flat colliders have the depth of their object, which decides where a ray of a perspective camera meets them.
Pointers::Hit FindFlat(const Ray& ray, float far, const CastFilter& filter)
{
    auto& space = static_cast<FlatSpace&>(Space::Flat());
    space.Flush();
    Pointers::Hit best{nullptr, {}, far};
    if (std::fabs(ray._direction._z) < 1e-4f)
        return best;
    const Point3 to = ray.At(far);
    const Box way{{std::min(ray._from._x, to._x), std::min(ray._from._y, to._y), 0},
                  {std::max(ray._from._x, to._x), std::max(ray._from._y, to._y), 0}};
    space.Boxes().InBox(way, [&](int leaf) {
        const Slot& slot = space.SlotOf(leaf);
        const float distance = (slot._object->WorldPosition()._z - ray._from._z) / ray._direction._z;
        constexpr float same = 1e-3f;
        if (distance < 0 || distance > best._distance + same || !Holds(space.PieceOf(leaf), ray.At(distance).Flat()))
            return;
        const bool isNearer = !best._object || distance < best._distance - same;
        if (filter.Takes(slot) && (isNearer || LiesInFront(*slot._object, *best._object)))
            best = {slot._object, ray.At(distance), distance};
    });
    return best;
}

Pointers::Hit FindCollider(Point screen, const Object* except)
{
    const Camera* camera = Camera::Main();
    if (!camera)
        return {};
    const Ray ray = camera->Through(screen);
    const CastFilter filter{camera->_sees, except};
    const Pointers::Hit flat = FindFlat(ray, camera->_far, filter);
    const CastHit deep = Physics3::Ray(ray._from, ray._direction, flat._distance, filter);
    return deep ? Pointers::Hit{deep._object, deep._point, deep._distance} : flat;
}

const bool finding = (Pointers::AddFinder(&FindCollider), true);
}

}
