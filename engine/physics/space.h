#pragma once
#include "body.h"
#include "collider.h"
#include "engine/scene/space.h"
#include "tree.h"
#include <memory>

namespace engine {

// The inside of physics. Components never include this.

/// Where a rigid thing is. It knows no scale.
struct Seat {
    Point3 _at;
    Turn _turn;
    static Seat Local(const Object& object); // seen from its parent
    bool operator==(const Seat& other) const { return _at == other._at && _turn == other._turn; }
};

/// What a solver moves as one: a body, or a solid that belongs to none.
struct Part {
    Object* _object = nullptr;
    AnyBody* _body = nullptr;
    void* _solved = nullptr; // the library's body
    uint32_t _version = 0;   // of the place on which object and solver agree
    bool _fresh = true;      // not placed yet
    bool _stale = true;      // its settings or solids have changed
    bool _nested = false;    // below another body
    size_t _place = 0;       // in the list
    float _size = 0;         // the longest side of its solids
    Point3 _moved;           // by forces, in this step
                             // Smooth ones are shown between their last two places, seen from the parent.
    Seat _last, _local, _between;
    uint32_t _shown = 0; // version of the place between; 0: it lies at its true one
    uint32_t _parentVersion = 0;

    // Moved by code: its places at the ends of the last two frames.
    Seat _from, _to;
    uint32_t _noted = 0; // version of the second
    bool _moving = false;
    Point3 _velocity, _spin; // or by a speed that it was given
    bool _driven = false;

    bool IsDynamic() const { return _body && _body->IsDynamic(); }
    bool HasSpeed() const { return !(_velocity == Point3{}) || !(_spin == Point3{}); }
    void GiveSpeed(Point3 velocity, Point3 spin)
    {
        const bool hadSpeed = HasSpeed();
        _velocity = velocity;
        _spin = spin;
        _moving = _moving || (hadSpeed && !HasSpeed()); // the solver has still to be told to stop
    }
};

/// A collider that takes part. Each time it begins to, it gets a new place in the list.
struct Slot {
    Collider* _collider = nullptr; // none: it left
    Object* _object = nullptr;
    Ref<Object> _gone; // the same, also when it has left
    Ref<AnyBody> _body;
    Part* _part = nullptr; // only solids have one
    Name _name, _tag;      // when it left
    uint32_t _version = 0;
    uint32_t _layer = 0, _apart = 0; // its bits, and those it passes through
    int _leaf = -1;                  // the first of its pieces
    uint32_t _earsVersion = 0;       // of the tree
    bool _hearsTriggers = false, _hearsCollisions = false;
    bool _trigger = false;
    bool _placed = false;    // once
    bool _moves = false;     // has a body or was moved by code
    bool _bodyKnown = false; // else it is looked up
    bool _followsRect = false;
    bool _reshaped = true;   // its form has changed
    bool _solidStale = true; // the solver has it elsewhere or otherwise
    bool _swept = false;     // it moved so far in this step that it may have jumped over something
    Point3 _sweep;           // how far forces moved it
};

/// Two colliders that overlap or touch, from step to step.
struct Meeting {
    uint64_t _key = 0;            // both slots, the lower one first
    bool _told[2] = {};           // who has heard of it
    Ref<AnyBody> _bodies[2] = {}; // of that time
    bool _isOld = false;
    Point3 _point = {}, _normal = {}; // solids: the normal points to the second one
    Point3 _velocity = {};            // of the second one, seen from the first
    bool operator<(const Meeting& other) const { return _key < other._key; }
};

/// Farther out, and with what is no number, the solvers can't reckon.
inline bool IsInWorld(Point3 place) { return Dot(place, place) < 1e14f; }

uint32_t ApartFrom(uint32_t layer); // layers that this one passes through
float BounceOf(const Collider& a, const Collider& b);
float FrictionOf(const Collider& a, const Collider& b);

/// One of the two worlds: all its colliders, what they overlap, and a solver for the solid ones.
class Space {
public:
    static Space& Flat();
    static Space& Deep();
    static Space& Of(bool flat) { return flat ? Flat() : Deep(); }

    void Join(Collider& collider);
    void Leave(Collider& collider);
    void Join(AnyBody& body);
    void Leave(AnyBody& body);

    /// Reads places that were written since the last time.
    void Flush() { Flush(false); }
    void Step(float seconds);
    void NoteFrame();  // before the steps of a frame
    void ShowSmooth(); // after them

    void SettleAll();                 // another game's settings hold
    void Reshape(Collider& collider); // its form has changed
    void Renew(Collider& collider);   // what it is made of, or whom it meets
    void Ready(Part& part);           // the solver knows its place and mass

    const Slot& At(int slot) const { return _slots[slot]; }
    const Slot& SlotOf(int leaf) const { return _slots[_leaves[leaf]._slot]; }
    const Tree& Boxes() const { return _tree; }
    bool Meet(const Slot& a, const Slot& b) const; // or do they pass through each other?

    virtual Box Bounds(const Slot& slot) const = 0;
    virtual bool Holds(const Slot& slot, Point3 place) const = 0;
    virtual bool Overlap(int leaf, int other, bool sweep) const = 0;
    bool Overlap(const Slot& a, const Slot& b) const;

    virtual void Wake(Part& part, bool awake) = 0;
    virtual bool IsAwake(const Part& part) const = 0;

protected:
    struct Leaf {
        Tree::Leaf _node = nullptr; // none: too small to take part
        int _slot = -1;
        int _next = -1; // of the same collider
    };
    virtual ~Space() = default;
    int AddLeaf(int slot); // in front of the others
    void DropLeaves(Slot& slot);
    void SetBox(int leaf, const Box& box);
    void Hide(int leaf);

    // Pieces
    virtual void ReadShape(int slot) = 0; // asks the collider for its form
    virtual void Place(Slot& slot) = 0;   // its pieces, by the object's place

    // The solver
    virtual Point3 Gravity() const = 0;
    virtual void Prepare() {} // for a step
    virtual void Make(Part& part) = 0;
    virtual void Remove(Part& part) = 0;
    virtual Seat SeatOf(const Object& object, const Seat& former) const = 0;
    virtual Seat SolvedSeat(const Part& part) const = 0;
    virtual Point3 SolvedPlace(const Part& part) const = 0;
    virtual void Put(Part& part, const Seat& seat) = 0;                 // keeps its speed
    virtual void Halt(Part& part) = 0;                                  // and lets it sleep
    virtual void Lead(Part& part, const Seat& seat, float seconds) = 0; // there until the end of the step
    virtual void WakeTouching(Part& part) = 0;
    virtual void DropSolid(Slot& slot) = 0;
    virtual void Bake(int slot) = 0;
    virtual void Settle(Part& part) = 0; // mass and so on
    virtual void Solve(float seconds) = 0;
    virtual void WriteBack(Part& part) = 0; // its solved place, into the object
    virtual void Tie() {}

    bool HearsCollisions(int slot);
    bool Touches(int slot, int other) const; // did they in the last step?
    void Touched(int slot, int other, Point3 point, Point3 normal, Point3 velocity);

    std::vector<Slot> _slots;
    std::vector<Leaf> _leaves;
    std::vector<std::unique_ptr<Part>> _parts;

private:
    friend struct Telling;
    void Flush(bool solved);
    void Refresh(int slot, bool solved, bool treeChanged);
    void FindBody(Slot& slot);
    void JoinWaiting();
    void Sync(float seconds);
    void BakeSolids();
    void SyncDynamic(Part& part);
    void SyncMoved(Part& part, float seconds);
    void Drive(Part& part, float seconds);
    void WriteDriven();
    void WritePlaces();
    void ShowTrue();
    Object* Carrier(Object* object) const;
    void FindOverlaps();
    void FindOverlapsOf(int slot);
    const Slot& Listening(int slot);
    void Tell();
    Part& NewPart(Object& object, AnyBody* body);
    void DropPart(Part* part);

    Tree _tree;
    std::vector<Part*> _nested;
    std::vector<int> _freeSlots, _retired, _freeLeaves;
    std::vector<Ref<Collider>> _waiting; // for their switched-off body
    std::vector<Object*> _carriers;      // moved in this step, with dynamic bodies on them
    std::vector<Meeting> _overlaps, _nowOverlaps, _touches, _nowTouches;
    Point3 _gravity; // of the last step
    uint32_t _placesVersion = 0, _treeVersion = 0;
    uint32_t _newest = 0, _mark = 0; // versions of places: the latest seen, and that at the end of the last step
    float _frame = 0, _left = 0;     // seconds of this frame, and those not solved yet
    bool _stale = false;
};

}
