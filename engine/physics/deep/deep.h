#pragma once
#include "colliders3.h"
#include "engine/physics/space.h"
#include <btBulletDynamicsCommon.h>
#include <memory>

namespace engine {

inline btQuaternion ToBullet(Turn turn) { return {turn._x, turn._y, turn._z, turn._w}; }
inline Turn FromBullet(const btQuaternion& turn) { return {turn.x(), turn.y(), turn.z(), turn.w()}; }

/// The form that a collider describes, in its object's coordinates.
struct Pieces3 {
    enum class Form { None, Sphere, Box, Capsule, Hull, Surface } _form = Form::None;
    Point3 _at;
    Point3 _size; // the size of a box; {radius, 0, 0} for a sphere; {radius, height, 0} for a capsule
    CapsuleAxis _along = CapsuleAxis::Y;
    const std::vector<Point3>* _points = nullptr;
    const std::vector<int>* _corners = nullptr;
};

/// A collider's form, placed in the world and scaled like its object.
struct DeepPiece {
    Pieces3 _own;
    Point3 _scale; // the scale for which the form was made
    std::unique_ptr<btCollisionShape> _shape;
    /// A box with sharp corners, for overlap tests. The one in _shape has round corners, as the solver needs them.
    std::unique_ptr<btBoxShape> _sharp;
    std::unique_ptr<btTriangleMesh> _surface;
    btTransform _at{btQuaternion(0, 0, 0, 1)};

    void Make(Point3 scale);
    const btConvexShape* Convex() const
    {
        if (_sharp)
            return _sharp.get();
        return _shape && _shape->isConvex() ? static_cast<const btConvexShape*>(_shape.get()) : nullptr;
    }
};

struct DeepHit {
    float _distance;
    Point3 _normal;
};

// These functions test the exact forms. Directions have length 1. A `sweep` is how far a piece has just moved: whatever
// it met on the way counts as an overlap.
bool Overlap(const DeepPiece& a, Point3 aSweep, const DeepPiece& b, Point3 bSweep);
bool Overlap(const btConvexShape& a, const btTransform& at, Point3 sweep, const DeepPiece& b, Point3 bSweep);
/// Casts a sphere, or a ray if `radius` is 0. Returns true if the piece is hit. A piece that contains the starting
/// point isn't hit.
bool Cast(const DeepPiece& piece, Point3 from, Point3 direction, float radius, float length, DeepHit& hit);

/// Bullet's world, with a public function for a single step: Bullet itself has none.
class DeepWorld final : public btDiscreteDynamicsWorld {
public:
    using btDiscreteDynamicsWorld::btDiscreteDynamicsWorld;
    void Substep(float seconds) { internalSingleStepSimulation(seconds); }
};

/// What Bullet knows about a Part (engine/physics/space.h). In Bullet, the place of a body is its centre of mass, not
/// the place of its object.
struct DeepBody {
    struct Solid {
        int _slot;
        btTransform _at; // in the coordinates of the part's object
    };
    explicit DeepBody(const btRigidBody::btRigidBodyConstructionInfo& info) : _body(info) {}
    int SlotOf(int child) const { return _solids[_compound ? child : 0]._slot; }

    btRigidBody _body;
    std::vector<Solid> _solids;
    /// Joins the forms of the solid colliders. Null if there are none, or only one that lies at the centre of mass.
    std::unique_ptr<btCompoundShape> _compound;
    btTransform _middle{btQuaternion(0, 0, 0, 1)}; // the centre of its mass, in the object's coordinates
    btVector3 _velocity{0, 0, 0}, _spin{0, 0, 0};  // as they were before the substep
    /// If code moves the body: its places at the start and at the end of this physics step.
    btTransform _start{btQuaternion(0, 0, 0, 1)}, _goal{btQuaternion(0, 0, 0, 1)};
    bool _led = false;
    bool _inWorld = false;
    bool _rebuild = true; // its solid colliders have changed
    float _radius = 0;    // half the thickness of its thinnest solid collider
};

/// The deep (3D) world, solved by Bullet.
class DeepSpace final : public Space {
public:
    DeepSpace();
    const DeepPiece& PieceOf(int leaf) const { return _pieces[leaf]; }
    static inline float Substep = 0.02f; // seconds
    static DeepBody& Of(const Part& part) { return *static_cast<DeepBody*>(part._solved); }

    Box Bounds(const Slot& slot) const override;
    bool Holds(const Slot& slot, Point3 place) const override;
    using Space::Overlap;
    bool Overlap(int leaf, int other, bool sweep) const override;
    void Wake(Part& part, bool awake) override;
    bool IsAwake(const Part& part) const override;

private:
    void ReadShape(int slot) override;
    void Place(Slot& slot) override;
    Point3 Gravity() const override;
    void Make(Part& part) override;
    void Remove(Part& part) override;
    Seat SeatOf(const Object& object, const Seat& former) const override;
    Seat SolvedSeat(const Part& part) const override;
    Point3 SolvedPlace(const Part& part) const override;
    void Put(Part& part, const Seat& seat) override;
    void Halt(Part& part) override;
    void Lead(Part& part, const Seat& seat, float seconds) override;
    void WakeTouching(Part& part) override;
    void DropSolid(Slot& slot) override;
    void Bake(int slot) override;
    void Settle(Part& part) override;
    void Solve(float seconds) override;
    void WriteBack(Part& part) override;

    void TakeIn(Part& part); // puts the part into Bullet's world
    void TakeOut(Part& part);
    void Rebuild(Part& part);
    void SetMass(const Body3& own, btRigidBody& body);
    void SetSleep(const Body3& own, DeepBody& solved);
    int Substeps(float seconds) const;
    void BeginSubstep(Part& part, float way);
    void CollectTouching(bool isLast);

    btDefaultCollisionConfiguration _configuration;
    btCollisionDispatcher _dispatcher;
    btDbvtBroadphase _broadphase;
    btSequentialImpulseConstraintSolver _solver;
    DeepWorld _world;
    std::vector<DeepPiece> _pieces; // _pieces[i] is the piece for Space::_leaves[i]
    btSphereShape _nothing{0.5f};   // the form of bodies without a solid collider
};

}
