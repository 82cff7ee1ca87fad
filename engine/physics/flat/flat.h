#pragma once
#include "colliders.h"
#include "engine/physics/space.h"
#include "joints.h"
#include <box2d/box2d.h>

namespace engine {

/// A convex form: `_count` points and everything up to `_radius` around them. One point makes a circle, two make a line
/// or a bar with round ends.
struct FlatPiece {
    static constexpr int Most = b2_maxPolygonVertices;
    int _count = 0;
    Point _points[Most];
    float _radius = 0;
    /// True for one straight piece of a longer line. _points then holds four points: the two ends of this piece, then
    /// the line's previous point and its next one.
    bool _isLine = false;
    int Stored() const { return _isLine ? 4 : _count; }
};

/// The form that a collider describes, in its object's coordinates.
struct Pieces {
    std::vector<FlatPiece>& _list;
    bool _followsRect = false; // the collider is as large as its object's rectangle
    void Circle(Point at, float radius) { _list.push_back({1, {at}, radius}); }
    void Bar(Point from, Point to, float radius) { _list.push_back({2, {from, to}, radius}); }
    void Line(Point before, Point from, Point to, Point after)
    {
        _list.push_back({2, {from, to, before, after}, 0, true});
    }
    void Hull(const Point* points, int count, float radius = 0); // the points of a convex form
    void Outline(const std::vector<Point>& points, Point at);
};

/// The area of some pieces, the middle of this area, and its moment of inertia, if each square unit has a mass of 1.
struct PieceMass {
    float _area = 0;
    Point _middle;
    float _inertia = 0;
    void Add(const PieceMass& other);
};
PieceMass MassOf(const b2Shape& shape);

struct FlatHit {
    float _distance;
    Point _normal;
};

// These functions use the exact forms, without the thin skin that Box2D's own functions add to each form. For Cast(),
// `direction` must have length 1, or be {0, 0} to test only the starting place.
Rectangle BoundsOf(const FlatPiece& piece);
float AreaOf(const FlatPiece& piece);
/// Returns 0 if a and b overlap. If they don't, `way` gets the direction from a to b.
float DistanceOf(const FlatPiece& a, const FlatPiece& b, Point* way = nullptr);
float DistanceOf(const Point* a, int aCount, const Point* b, int bCount, Point* way = nullptr);
bool Holds(const FlatPiece& piece, Point place);
/// Casts a circle with this radius, or a ray if it is 0.
bool Cast(const FlatPiece& piece, Point from, Point direction, float radius, float length, FlatHit& hit);
bool Cast(const FlatPiece& piece, const FlatPiece& moving, Point direction, float length, FlatHit& hit);

Turn TurnOf(Point direction); // `direction` must have length 1

inline b2Vec2 ToSolver(Point p, float unitsPerMetre) { return {p._x / unitsPerMetre, p._y / unitsPerMetre}; }
inline Point FromSolver(b2Vec2 p, float unitsPerMetre) { return {p.x * unitsPerMetre, p.y * unitsPerMetre}; }

/// The flat (2D) world, solved by Box2D.
class FlatSpace final : public Space, b2ContactListener, b2ContactFilter, b2DestructionListener {
public:
    FlatSpace();
    const FlatPiece& PieceOf(int leaf) const { return _pieces[leaf]._placed; }

    float AreaOf(const Slot& slot) const;
    Box Bounds(const Slot& slot) const override;
    bool Holds(const Slot& slot, Point3 place) const override;
    using Space::Overlap;
    bool Overlap(int leaf, int other, bool sweep) const override;
    void Wake(Part& part, bool awake) override;
    bool IsAwake(const Part& part) const override;

    void Join(Joint& joint);
    void Leave(Joint& joint);
    using Space::Join;
    using Space::Leave;
    float UnitsPerMetre() const { return _scale; }
    static b2Body& Of(const Part& part) { return *static_cast<b2Body*>(part._solved); }

private:
    struct Piece {
        FlatPiece _own;    // in the object's coordinates
        FlatPiece _placed; // in the world
        FlatPiece _baked;  // as the solver has it, in the coordinates of its body
        b2Fixture* _solids[3] = {};
    };

    void ReadShape(int slot) override;
    Point3 Gravity() const override;
    void Prepare() override;
    void Place(Slot& slot) override;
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

    void SetMass(const Body& own, b2Body& body);
    void BakePiece(Part& part, int leaf, const Seat& seat);
    void SetSolids(Part& part, int leaf);
    void WriteBack(Part& part) override;
    void Tie() override;
    void CollectTouching();

    void BeginContact(b2Contact* contact) override;
    bool ShouldCollide(b2Fixture* a, b2Fixture* b) override;
    void SayGoodbye(b2Joint* joint) override;
    void SayGoodbye(b2Fixture*) override {}

    b2World _world;
    std::vector<Piece> _pieces; // by the leaf's number (Space::Leaf)
    /// How many units make a metre in Box2D. This is PhysicsWorld::TypicalSize(), because Box2D works best with things
    /// that are about a metre long.
    float _scale = 1;
    float _substep = 0.02f;
    std::vector<FlatPiece> _shapes;
    std::vector<Joint*> _joints;
    b2Body* _ground = nullptr; // joints that name no other body are tied to this one
};

}
