#include "deep.h"
#include <BulletCollision/CollisionShapes/btTriangleShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>
#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>
#include <cmath>

namespace engine {

// Exact overlaps and casts in space.

namespace {
/// A form that also covers everything through which it has moved in this step.
class Swept final : public btConvexInternalShape {
public:
    Swept(const btConvexShape& shape, const btTransform& at, Point3 sweep)
        : _shape(shape), _way(ToBullet(-sweep) * at.getBasis())
    {
        m_shapeType = CUSTOM_CONVEX_SHAPE_TYPE;
        setMargin(shape.getMarginNonVirtual());
    }

private:
    btVector3 localGetSupportingVertexWithoutMargin(const btVector3& way) const override
    {
        return _shape.localGetSupportVertexWithoutMarginNonVirtual(way) +
               (way.dot(_way) > 0 ? _way : btVector3(0, 0, 0));
    }
    void batchedUnitVectorGetSupportingVertexWithoutMargin(const btVector3* ways, btVector3* found,
                                                           int count) const override
    {
        for (int i = 0; i < count; ++i)
            found[i] = localGetSupportingVertexWithoutMargin(ways[i]);
    }
    void calculateLocalInertia(btScalar, btVector3&) const override {}
    const char* getName() const override { return "Swept"; }
    const btConvexShape& _shape;
    btVector3 _way;
};

bool Touch(const btConvexShape& a, const btTransform& aAt, const btConvexShape& b, const btTransform& bAt)
{
    const float margin = a.getMarginNonVirtual() + b.getMarginNonVirtual();
    const btVector3 way = aAt.getOrigin() - bAt.getOrigin();
    if (a.getShapeType() == SPHERE_SHAPE_PROXYTYPE && b.getShapeType() == SPHERE_SHAPE_PROXYTYPE)
        return way.length2() <= margin * margin;
    btGjkEpaSolver2::sResults results;
    return !btGjkEpaSolver2::Distance(&a, aAt, &b, bAt, way * aAt.getBasis(), results) || results.distance <= margin;
}

/// Calls `call` for each triangle that may reach into the box from `min` to `max`.
template <class F>
void EachTriangle(const DeepPiece& surface, const btVector3& min, const btVector3& max, F call)
{
    struct Calls : btTriangleCallback {
        explicit Calls(F& own) : _call(own) {}
        void processTriangle(btVector3* corners, int, int) override { _call(corners); }
        F& _call;
    } calls(call);
    static_cast<const btBvhTriangleMeshShape&>(*surface._shape).processAllTriangles(&calls, min, max);
}
}

bool Overlap(const btConvexShape& a, const btTransform& at, Point3 sweep, const DeepPiece& b, Point3 bSweep)
{
    const Swept swept(a, at, sweep);
    const btConvexShape& first = sweep == Point3{} ? a : swept;
    if (const btConvexShape* second = b.Convex()) {
        const Swept bSwept(*second, b._at, bSweep);
        return Touch(first, at, bSweep == Point3{} ? *second : bSwept, b._at);
    }
    if (!b._shape)
        return false;
    const btTransform seen = b._at.inverse() * at;
    btVector3 min, max;
    a.getAabb(seen, min, max);
    const btVector3 way = ToBullet(-sweep) * b._at.getBasis();
    min.setMin(min + way);
    max.setMax(max + way);
    bool touch = false;
    EachTriangle(b, min, max, [&](btVector3* corners) {
        const btTriangleShape triangle(corners[0], corners[1], corners[2]);
        touch = touch || Touch(first, seen, triangle, btTransform::getIdentity());
    });
    return touch;
}
bool Overlap(const DeepPiece& a, Point3 aSweep, const DeepPiece& b, Point3 bSweep)
{
    if (a.Convex())
        return Overlap(*a.Convex(), a._at, aSweep, b, bSweep);
    return b.Convex() && Overlap(*b.Convex(), b._at, bSweep, a, aSweep); // two surfaces don't meet
}

// ---- casts ----

/// How far a ray goes until it meets a sphere around 0 from outside; below 0 if it doesn't meet the sphere.
static float ToSphere(const btVector3& from, const btVector3& way, float radius)
{
    const float along = from.dot(way), root = along * along - from.length2() + radius * radius;
    return along > 0 || root < 0 || from.length2() <= radius * radius ? -1 : -along - std::sqrt(root);
}

static bool HitBox(const btVector3& half, const btVector3& from, const btVector3& way, float length, DeepHit& hit)
{
    float in = -INFINITY, out = length;
    int side = 0;
    for (int i = 0; i < 3; ++i) {
        const float slope = 1 / (std::fabs(way[i]) < 1e-12f ? 1e-12f : way[i]);
        const float a = (-half[i] - from[i]) * slope, b = (half[i] - from[i]) * slope;
        if (std::min(a, b) > in) {
            in = std::min(a, b);
            side = i;
        }
        out = std::min(out, std::max(a, b));
    }
    if (in <= 0 || in > out)
        return false;
    btVector3 normal(0, 0, 0);
    normal[side] = way[side] > 0 ? -1 : 1;
    hit = {in, FromBullet(normal)};
    return true;
}

/// Moves the sphere on by the distance that is certainly free, again and again, until it touches the shape.
static bool HitConvex(const btConvexShape& shape, const btTransform& at, const btVector3& from, const btVector3& way,
                      float radius, float length, DeepHit& hit)
{
    const float near = 1e-5f * (1 + length) + radius * 1e-4f;
    float distance = 0;
    for (int i = 0; i < 64; ++i) {
        btGjkEpaSolver2::sResults results;
        const btVector3 place = from + way * distance;
        const float free = btGjkEpaSolver2::SignedDistance(place, radius, &shape, at, results);
        if (i == 0 && free <= 0)
            return false; // it began inside
        if (free <= near) {
            hit = {distance, FromBullet(results.normal.dot(way) > 0 ? -results.normal : results.normal)};
            return true;
        }
        distance += free;
        if (!(distance <= length))
            return false;
    }
    return false; // passes by, closely
}

static bool HitSurface(const DeepPiece& piece, const btVector3& from, const btVector3& way, float radius, float length,
                       DeepHit& hit)
{
    const btVector3 to = from + way * length;
    if (radius == 0) {
        struct Nearest final : btTriangleRaycastCallback {
            using btTriangleRaycastCallback::btTriangleRaycastCallback;
            btScalar reportHit(const btVector3& normal, btScalar part, int, int) override
            {
                _normal = normal;
                return m_hitFraction = part;
            }
            btVector3 _normal{0, 0, 0};
        } nearest(from, to);
        static_cast<btBvhTriangleMeshShape&>(*piece._shape).performRaycast(&nearest, from, to);
        hit = {nearest.m_hitFraction * length, FromBullet(nearest._normal)};
        return nearest.m_hitFraction < 1;
    }
    btVector3 min = from, max = from;
    min.setMin(to);
    max.setMax(to);
    const btVector3 around(radius, radius, radius);
    hit._distance = length;
    bool met = false;
    EachTriangle(piece, min - around, max + around, [&](btVector3* corners) {
        const btTriangleShape triangle(corners[0], corners[1], corners[2]);
        DeepHit own;
        if (HitConvex(triangle, btTransform::getIdentity(), from, way, radius, hit._distance, own)) {
            hit = own;
            met = true;
        }
    });
    return met;
}

bool Cast(const DeepPiece& piece, Point3 from, Point3 direction, float radius, float length, DeepHit& hit)
{
    if (!piece._shape)
        return false;
    const btVector3 start = piece._at.invXform(ToBullet(from)), way = ToBullet(direction) * piece._at.getBasis();
    const int type = piece._shape->getShapeType();
    bool met = false;
    if (type == SPHERE_SHAPE_PROXYTYPE) {
        const float distance = ToSphere(start, way, piece.Convex()->getMarginNonVirtual() + radius);
        met = distance >= 0 && distance <= length;
        hit = {distance, FromBullet((start + way * distance).normalized())};
    } else if (type == BOX_SHAPE_PROXYTYPE && radius == 0)
        met = HitBox(static_cast<const btBoxShape&>(*piece._shape).getHalfExtentsWithMargin(), start, way, length, hit);
    else if (piece.Convex())
        met = HitConvex(*piece.Convex(), btTransform::getIdentity(), start, way, radius, length, hit);
    else
        met = HitSurface(piece, start, way, radius, length, hit);
    if (met)
        hit._normal = FromBullet(piece._at.getBasis() * ToBullet(hit._normal));
    return met;
}

}
