#pragma once
#include "body.h"
#include "collider.h"
#include "engine/scene/space.h"
#include "tree.h"
#include <memory>

namespace engine {

// The inside of physics. Components never include this.

/// Place and rotation of a body, without its scale.
struct Seat {
    Point3 _at;
    Turn _turn;
    static Seat Local(const Object& object); // in its parent's coordinates
    bool operator==(const Seat& other) const { return _at == other._at && _turn == other._turn; }
};

/// One thing that the solver (Box2D or Bullet) simulates: a body with its solid colliders, or a solid collider without
/// a body, such as a wall. A collider is solid if it isn't a trigger.
struct Part {
    Object* _object = nullptr;
    AnyBody* _body = nullptr;
    void* _solved = nullptr; // the body in Box2D or Bullet
    /// The object's PlaceVersion() when the solver last knew where the object is. If PlaceVersion() returns another
    /// number now, the object has moved since then.
    uint32_t _version = 0;
    bool _fresh = true;   // the solver hasn't placed it yet
    bool _stale = true;   // its settings or colliders have changed
    bool _nested = false; // its object is below that of another body
    size_t _place = 0;    // its index in Space::_parts
    float _size = 0;      // the longest side of its colliders
    Point3 _moved;        // how far forces moved it in this step

    // A smooth body (AnyBody::IsSmooth()) is shown between two places, so that it moves evenly on the screen. `_last`
    // is its place before the last physics step, and `_local` its place after that step. `_between` is where it is
    // shown. All three are in the parent's coordinates.
    Seat _last, _local, _between;
    /// The object's PlaceVersion() right after the object was moved to `_between`. If PlaceVersion() still returns this
    /// number, nothing has moved the object since. 0 if the object wasn't moved to `_between`.
    uint32_t _shown = 0;
    uint32_t _parentVersion = 0;

    // All members below are only for parts that code moves. Code puts the object at its new place at once. The solver
    // needs one more frame: it moves the part evenly from `_from` to `_to`, because a sudden move would push other
    // things in jerks.
    Seat _from, _to;     // the object's place when the previous frame began, and when this frame began
    uint32_t _noted = 0; // the object's PlaceVersion() at `_to`
    bool _moving = false;
    Point3 _velocity, _spin; // the speed that code has given it, if any
    bool _driven = false;

    bool IsDynamic() const { return _body && _body->IsDynamic(); }
    bool HasSpeed() const { return !(_velocity == Point3{}) || !(_spin == Point3{}); }
    void GiveSpeed(Point3 velocity, Point3 spin)
    {
        const bool hadSpeed = HasSpeed();
        _velocity = velocity;
        _spin = spin;
        // If the part had a speed and now has none, `_moving` makes sure that the solver stops it.
        _moving = _moving || (hadSpeed && !HasSpeed());
    }
};

/// What physics knows about a collider that is shown. When the collider is hidden, it gives up its slot. When it is
/// shown again, it gets a new slot.
struct Slot {
    Collider* _collider = nullptr; // null once the collider is hidden or destroyed
    Object* _object = nullptr;
    /// Like `_object`, but kept when the collider is hidden. Other colliders are then told that they no longer touch
    /// this object.
    Ref<Object> _owner;
    Ref<AnyBody> _body;
    Part* _part = nullptr; // the part to which it belongs; null for triggers
    Name _name, _tag;      // the object's name and tag, saved when the collider is hidden or destroyed
    uint32_t _version = 0;
    uint32_t _layer = 0, _apart = 0; // the bit of its layer, and the bits of the layers it passes through
    /// The collider's form consists of pieces, and each piece has a Leaf in Space::_leaves. This is the index of the
    /// first Leaf.
    int _leaf = -1;
    uint32_t _earsVersion = 0; // the next two members are valid while Object::TreeVersion() returns this
    bool _hearsTriggers = false, _hearsCollisions = false;
    bool _trigger = false;
    bool _placed = false;    // its place has been read at least once
    bool _moves = false;     // has a body or was moved by code
    bool _bodyKnown = false; // false: its body must be looked up again
    bool _followsRect = false;
    bool _reshaped = true;   // its form has changed
    bool _solidStale = true; // the solver still has its old place or form
    bool _swept = false;     // it moved so far in this step that it may have jumped over something
    Point3 _sweep;           // how far forces moved it
};

/// Two colliders that overlap or touch. A Meeting is kept from one physics step to the next.
struct Meeting {
    uint64_t _key = 0;            // the numbers of both slots, the lower one first
    bool _told[2] = {};           // which of the two have been told that they met
    Ref<AnyBody> _bodies[2] = {}; // their bodies when they met
    bool _isOld = false;
    Point3 _point = {}, _normal = {}; // only for solid colliders; the normal points to the second one
    Point3 _velocity = {};            // of the second one, relative to the first
    bool operator<(const Meeting& other) const { return _key < other._key; }
};

/// The solvers can't work with places that are more than ten million units from the origin, or with NaN.
inline bool IsInWorld(Point3 place) { return Dot(place, place) < 1e14f; }

uint32_t ApartFrom(uint32_t layer); // the bits of all layers that this one passes through
float BounceOf(const Collider& a, const Collider& b);
float FrictionOf(const Collider& a, const Collider& b);

/// The flat (2D) or the deep (3D) world: all its colliders, what they overlap, and a solver for the solid ones.
class Space {
public:
    static Space& Flat();
    static Space& Deep();
    static Space& Of(bool flat) { return flat ? Flat() : Deep(); }

    void Join(Collider& collider);
    void Leave(Collider& collider);
    void Join(AnyBody& body);
    void Leave(AnyBody& body);

    /// Reads the places of objects that have moved since the last time.
    void Flush() { Flush(false); }
    void Step(float seconds);
    void NoteFrame();  // call before the physics steps of a frame
    void ShowSmooth(); // call after the physics steps

    void SettleAll();                 // call when gravity or other settings of a PhysicsWorld have changed
    void Reshape(Collider& collider); // call when its form has changed
    void Renew(Collider& collider);   // call when its friction, bounce or the colliders that it ignores have changed
    void Ready(Part& part);           // makes sure that the solver knows the part's place and mass

    const Slot& At(int slot) const { return _slots[slot]; }
    const Slot& SlotOf(int leaf) const { return _slots[_leaves[leaf]._slot]; }
    const Tree& Boxes() const { return _tree; }
    bool Meet(const Slot& a, const Slot& b) const; // false: they pass through each other

    virtual Box Bounds(const Slot& slot) const = 0;
    virtual bool Holds(const Slot& slot, Point3 place) const = 0;
    virtual bool Overlap(int leaf, int other, bool sweep) const = 0;
    bool Overlap(const Slot& a, const Slot& b) const;

    virtual void Wake(Part& part, bool awake) = 0;
    virtual bool IsAwake(const Part& part) const = 0;

protected:
    struct Leaf {
        Tree::Leaf _node = nullptr; // null while the piece is so small that nothing can meet it
        int _slot = -1;
        int _next = -1; // the next piece of the same collider; -1: none
    };
    virtual ~Space() = default;
    int AddLeaf(int slot); // adds a leaf in front of the slot's other leaves, and returns its number
    void DropLeaves(Slot& slot);
    void SetBox(int leaf, const Box& box);
    void Hide(int leaf);

    // The pieces of a collider's form
    virtual void ReadShape(int slot) = 0; // asks the collider for its form
    virtual void Place(Slot& slot) = 0;   // puts its pieces where the object is

    // The solver
    virtual Point3 Gravity() const = 0;
    virtual void Prepare() {} // called before each step
    virtual void Make(Part& part) = 0;
    virtual void Remove(Part& part) = 0;
    virtual Seat SeatOf(const Object& object, const Seat& former) const = 0;
    virtual Seat SolvedSeat(const Part& part) const = 0;
    virtual Point3 SolvedPlace(const Part& part) const = 0;
    virtual void Put(Part& part, const Seat& seat) = 0; // moves it at once; a dynamic part keeps its speed
    virtual void Halt(Part& part) = 0;                  // stops it, and lets it sleep
    virtual void Lead(Part& part, const Seat& seat, float seconds) = 0; // the part arrives there when the step ends
    virtual void WakeTouching(Part& part) = 0;
    virtual void DropSolid(Slot& slot) = 0;
    virtual void Bake(int slot) = 0;     // gives the solver the present form of a solid collider
    virtual void Settle(Part& part) = 0; // sets its mass and so on
    virtual void Solve(float seconds) = 0;
    virtual void WriteBack(Part& part) = 0; // writes its solved place into the object
    virtual void Tie() {}

    bool HearsCollisions(int slot);
    bool Touches(int slot, int other) const; // whether they touched in the last step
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
    std::vector<Ref<Collider>> _waiting; // colliders that wait until their body is switched on
    /// Objects that code has moved since the last step. Dynamic bodies below them in the tree have moved with them.
    std::vector<Object*> _carriers;
    std::vector<Meeting> _overlaps, _nowOverlaps, _touches, _nowTouches;
    Point3 _gravity; // of the last step
    uint32_t _placesVersion = 0, _treeVersion = 0;
    /// If an object's PlaceVersion() is higher than `_mark`, the object has moved since the last step. This works
    /// because each move gives an object a higher number than all other objects have. `_newest` is the highest number
    /// seen so far. At the end of each step, `_mark` is set to `_newest`.
    uint32_t _newest = 0, _mark = 0;
    float _frame = 0, _left = 0; // length of this frame, and the time that is still to be simulated, in seconds
    bool _stale = false;
};

}
