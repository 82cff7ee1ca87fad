#pragma once
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"

namespace engine {

// Internals of input and pointer. Components never include this.

/// What a finger can do at a point, from least to most. Children often rest their hand on the screen while they write.
/// Of two touches, the one that can do more usually counts as the finger, and the other one is ignored.
enum class Offer : uint8_t {
    Nothing,
    Beside, // pick up something close by (TakenFromBeside)
    Thing,  // tap or drag something
    Line    // begin a line (BeginsHere)
};

/// A touch that lasts longer than this many seconds may be a resting hand, and not a tap. LongestTap is for touches
/// where there is nothing to tap or drag. LongestPress is for all others, because children may press a button for long
/// to see what happens.
constexpr float LongestTap = 0.5f, LongestPress = 2;

/// A centimetre, in screen units. A hand may slip this far while it is laid down. Once it rests, it slips less: see
/// Finger::HasMoved().
inline float HandSlips() { return 5 * DragBegins(); }

/// When a finger is protected from being replaced by another touch. A finger without protection can be replaced,
/// because it may be only a resting hand. The functions in finger_way.h that set these values explain them:
/// KeepFingerOnField() sets OnField, for example.
enum class Kept : uint8_t { Never, WhileItMoves, OnceItMoves, OnField, Always };

/// One touch, from its first frame to its last, and who listens to it.
struct Finger {
    Touch _touch;
    Point _start;
    Offer _found{};          // what the finger can do at _start
    std::vector<Point> _way; // the positions it has reached in this frame
    Ref<Object> _hit;        // the topmost object when it came down
    Point3 _spot;
    bool _overUi = false;
    bool _fresh = true; // nobody has heard "down" yet

    Ref<Object> _pressed;                   // the object whose components hear the press
    std::vector<Ref<Component>> _toRelease; // the components whose HearUp() will be called
    Ref<Object> _clicked;                   // the object that will hear the click
    bool _mayClick = true;
    Ref<Object> _draggable;                // the object that will hear of a drag
    Ref<Object> _dragged;                  // the object whose components hear the drag
    std::vector<Ref<Component>> _dragging; // the components whose HearDragEnd() will be called
    Point3 _draggedFrom;                   // position of _dragged when the drag began
    std::vector<Ref<Component>> _entered;  // the HearsEnter and HearsLeave components under the finger, innermost first
    bool _cancelled = false;               // listeners have been told that its press and drag are over
    float _age = 0;                        // seconds since it came down
    Point _stillAt;                        // the point around which it only trembles now
    float _still = 0;                      // for how many seconds it has only trembled
    float _reach = 0;                      // greatest distance from its start
    Kept _kept{};
    bool _gaveWay = false;
    bool _isHand = false; // the touch is larger than any fingertip
    bool _isAlone = true; // no other touch has come down since, except hands
    bool HasEnded() const { return _touch._phase >= TouchPhase::Ended; }
    bool HasMoved() const { return _reach > 2 * DragBegins(); } // by more than 4 mm; a resting hand slips less
    /// Whether this touch can still become a tap. It can't if it has lasted longer than LongestPress and another touch
    /// has come down since: then it is probably a resting hand.
    bool MayTap() const;
    bool GivesWay() const;     // another touch may take its place
    bool Aims() const;         // lies still to aim in a game; meanwhile, another touch may press a button
    bool IsNeeded() const;     // is certainly no resting hand: something depends on it, such as a drag
    bool SlidesInVain() const; // doesn't drag or draw anything, and wouldn't tap anything if lifted now
    void GiveWay();            // another touch takes its place; from now on this one counts as a hand
};

struct Fingers {
    static inline Finger* Current = nullptr; // the finger that listeners are being told about now
    static std::vector<Finger>& All();       // in the order they came down
    static Finger* Find(int touch);
    /// Whether a finger other than `Current` pressed `thing` and is still on it. A finger that has slid on to another
    /// button doesn't count.
    static bool AnotherPresses(const Object& thing);
    static Finger* OfPointer();                 // the finger that Input::Pointer() follows
    static Point PlaceOf(int touch);            // where the touch is, even if it doesn't count
    static Offer OfferAt(Point screen);         // for a finger that comes down there
    static bool WouldTap(const Finger& finger); // if it were lifted now
    static void Cancel(Finger& finger);         // tells listeners that its press and drag are over
    static void UseBack();                      // the UI has used the back key: games don't see it
    static bool IgnoresBack();                  // the back key would be ignored now, as a repetition of the last press
    static Point WheelPlace();
};

/// A ray from a point of the screen straight into the scene.
struct Beam {
    Point3 _from, _direction;
    /// Finds where it meets the object's own plane. False if the object is scaled to 0 or seen from the side.
    bool Meets(const Object& object, Point& place) const;
};

/// Returns true if `object` lies anywhere below `of` in the tree of objects, or if both are the same object.
bool IsInside(const Object* object, const Object* of);

struct ElementHit {
    Object* _object = nullptr;
    /// Distance from the camera that shows the object. It is 0 if the object is drawn directly on the screen, in front
    /// of everything that cameras show.
    float _distance = 0;
};
ElementHit TopmostElement(Point screen, const Object* except = nullptr);
/// Returns all UI elements on the screen that take touches, except those behind the topmost element at `tapped`.
/// SecondTap stores this list when a tap begins, to recognise elements that appear only after that.
std::vector<Ref<Object>> ElementsInReach(Point tapped);
std::vector<Ref<Component>> BackListeners(); // in the order they are asked
}
