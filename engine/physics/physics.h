#pragma once
#include "collider.h"
#include "engine/scene/space.h"

namespace engine {

/// One collider that a cast met.
struct CastHit {
    Collider* _collider = nullptr;
    Object* _object = nullptr; // the collider's
    AnyBody* _body = nullptr;
    Point3 _point, _normal; // where the cast met the collider; the normal points out of it
    float _distance = 0;    // how far the cast came; 0: it began inside
    explicit operator bool() const { return _collider != nullptr; }
};

/// Which colliders a cast meets.
struct CastFilter {
    LayerMask _layers{~0u};
    const Object* _except = nullptr; // ignores this object and all below it
    bool _triggers = true;
    bool Takes(const Slot& slot) const;
};

/// All that a cast met, nearest first. Valid until it goes out of scope; a loop over it may cast again.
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

    // Called by casts:
    struct Buffer;
    void Add(const CastHit& hit);
    void Sort();
    void SortByDepth();

private:
    Buffer* _buffer;
};

/// Finds colliders of the flat (2D) world, where they are now: also if code has only just moved them. Directions
/// needn't have length 1.
struct Physics {
    static inline Point Gravity{0, -9.81f}; // units / s²

    // These find the first collider on the way. One in which the cast begins is found at distance 0. Length 0 tests
    // only the place itself.
    static CastHit Ray(Point from, Point direction, float length, const CastFilter& filter = {});
    static CastHit Line(Point from, Point to, const CastFilter& filter = {});
    static CastHit Circle(Point from, float radius, Point direction, float length, const CastFilter& filter = {});
    static CastHit Box(Point from, Point size, float angle, Point direction, float length,
                       const CastFilter& filter = {});
    // These find all colliders on the way.
    static CastHits RayAll(Point from, Point direction, float length, const CastFilter& filter = {});
    static CastHits LineAll(Point from, Point to, const CastFilter& filter = {});
    static CastHits CircleAll(Point from, float radius, Point direction, float length, const CastFilter& filter = {});
    static CastHits BoxAll(Point from, Point size, float angle, Point direction, float length,
                           const CastFilter& filter = {});

    /// The collider at this place; of several, the one nearest to the camera.
    static Collider* At(Point place, const CastFilter& filter = {});
    static CastHits AllAt(Point place, const CastFilter& filter = {}); // nearest to the camera first
    static CastHits InCircle(Point middle, float radius, const CastFilter& filter = {});
    static CastHits InBox(Point middle, Point size, float angle = 0, const CastFilter& filter = {});
};

/// Finds colliders of the deep (3D) world. A ray doesn't meet colliders in which it begins.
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
