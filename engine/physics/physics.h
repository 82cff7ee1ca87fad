#pragma once
#include "collider.h"
#include "engine/scene/space.h"

namespace engine {

/// A collider that a cast has met. A cast moves a ray or a form through the world, to find out what is in its way.
struct CastHit {
    Collider* _collider = nullptr;
    Object* _object = nullptr; // the collider's object
    AnyBody* _body = nullptr;
    Point3 _point, _normal; // where the cast met the collider; the normal points out of it
    float _distance = 0;    // how far the cast moved until it met the collider; 0: it began inside
    explicit operator bool() const { return _collider != nullptr; }
};

/// Which colliders a cast meets.
struct CastFilter {
    LayerMask _layers{~0u};
    const Object* _except = nullptr; // the cast ignores this object and all objects below it in the tree
    bool _triggers = true;
    bool Takes(const Slot& slot) const;
};

/// All colliders that a cast has met, the nearest first. You can make another cast while you loop over them.
class CastHits {
public:
    CastHits();
    CastHits(CastHits&& other) noexcept;
    ~CastHits();
    const CastHit* begin() const;
    const CastHit* end() const;
    size_t size() const { return size_t(end() - begin()); }
    bool empty() const { return begin() == end(); }
    const CastHit& operator[](size_t index) const { return begin()[index]; }

    // Only the casts call these functions:
    struct Buffer;
    void Add(const CastHit& hit);
    void Sort();
    void SortByDepth();

private:
    Buffer* _buffer;
};

/// Finds colliders of the flat (2D) world. It uses their present places, even if code has moved them a moment ago.
/// Directions may have any length.
struct Physics {
    static inline Point Gravity{0, -9.81f}; // in units / s²

    // These functions return the first collider on the way. A collider in which the cast begins is found at distance 0.
    // If `length` is 0, only the place `from` is tested.
    static CastHit Ray(Point from, Point direction, float length, const CastFilter& filter = {});
    static CastHit Line(Point from, Point to, const CastFilter& filter = {});
    static CastHit Circle(Point from, float radius, Point direction, float length, const CastFilter& filter = {});
    static CastHit Box(Point from, Point size, float angle, Point direction, float length,
                       const CastFilter& filter = {});
    // These functions return all colliders on the way.
    static CastHits RayAll(Point from, Point direction, float length, const CastFilter& filter = {});
    static CastHits LineAll(Point from, Point to, const CastFilter& filter = {});
    static CastHits CircleAll(Point from, float radius, Point direction, float length, const CastFilter& filter = {});
    static CastHits BoxAll(Point from, Point size, float angle, Point direction, float length,
                           const CastFilter& filter = {});

    /// Returns the collider at this place. If there are several, it is the one nearest to the camera.
    static Collider* At(Point place, const CastFilter& filter = {});
    static CastHits AllAt(Point place, const CastFilter& filter = {}); // the one nearest to the camera comes first
    static CastHits InCircle(Point middle, float radius, const CastFilter& filter = {});
    static CastHits InBox(Point middle, Point size, float angle = 0, const CastFilter& filter = {});
};

/// Finds colliders of the deep (3D) world. If a cast begins inside a collider, it doesn't find that collider. In the
/// flat world, a cast does find it.
struct Physics3 {
    static inline Point3 Gravity{0, -9.81f, 0};

    static CastHit Ray(Point3 from, Point3 direction, float length = 1e6f, const CastFilter& filter = {});
    static CastHits RayAll(Point3 from, Point3 direction, float length = 1e6f, const CastFilter& filter = {});
    static CastHit Sphere(Point3 from, float radius, Point3 direction, float length = 1e6f,
                          const CastFilter& filter = {});
    static CastHits SphereAll(Point3 from, float radius, Point3 direction, float length = 1e6f,
                              const CastFilter& filter = {});
    static CastHits InSphere(Point3 middle, float radius, const CastFilter& filter = {});
    static CastHits InBox(Point3 middle, Point3 size, Turn turn = {}, const CastFilter& filter = {});
};

}
