#pragma once
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"

namespace engine {

// The inside of input and pointer. Components never include this.

/// What there is for a finger at a place. Of two touches, the one that has found more is the finger, and not its hand.
enum class Offer : uint8_t {
    Nothing,
    Beside, // what is TakenFromBeside
    Thing,  // to be tapped or dragged
    Line    // that begins here, as a BeginsHere tells
};

constexpr float LongestTap = 0.5f, LongestPress = 2; // seconds: who presses long may be a child that looks what comes

/// Of a centimetre, as a hand comes down.
inline float HandSlips() { return 5 * DragBegins(); }

/// For how long something lives from a finger: no other one takes its place then.
enum class Kept : uint8_t { Never, WhileItMoves, OnceItMoves, OnField, Always };

/// One touch, from its first frame to its last, and who listens to it.
struct Finger {
    Touch _touch;
    Point _start;
    Offer _found{};          // there
    std::vector<Point> _way; // the places that it has come to in this frame
    Ref<Object> _hit;        // the topmost thing when it came down
    Point3 _spot;
    bool _overUi = false;
    bool _fresh = true; // "down" is still to be told

    Ref<Object> _pressed; // whose components heard "down"; those of _toRelease get "up"
    std::vector<Ref<Component>> _toRelease;
    Ref<Object> _clicked; // would get the click
    bool _mayClick = true;
    Ref<Object> _draggable; // would hear of a drag
    Ref<Object> _dragged;   // whose components, _dragging, heard "begin" and get "end"
    std::vector<Ref<Component>> _dragging;
    Point3 _draggedFrom;                  // its place then
    std::vector<Ref<Component>> _entered; // innermost first
    bool _cancelled = false;              // everything has been told
    float _age = 0;                       // seconds since it came down
    Point _stillAt;                       // it has only trembled there,
    float _still = 0;                     // for so many seconds
    float _reach = 0;                     // the farthest that it has been from its start
    Kept _kept{};
    bool _gaveWay = false;
    bool _isHand = false; // larger than any fingertip
    bool _isAlone = true; // no other one has come down since, but hands
    bool HasEnded() const { return _touch._phase >= TouchPhase::Ended; }
    bool HasGone() const { return _reach > 2 * DragBegins(); } // farther than a hand slips that lies there
    bool MayTap() const;                                       // no: it has lain there for long, beside another one
    bool GivesWay() const;                                     // to another one, if that is the finger that is meant
    bool Aims() const;                                         // still, on a game's field: others may act beside it
    bool Lives() const;                                        // something, for sure
    bool SlidesInVain() const; // from nothing that is dragged or drawn, and off what it could have tapped
    void GiveWay();            // and from now on it is nothing
};

struct Fingers {
    static inline Finger* Told = nullptr; // somebody hears of it just now
    static std::vector<Finger>& All();    // in the order they came down
    static Finger* Find(int touch);
    /// And is still over it: a thumb slides on to other buttons.
    static bool AnotherPresses(const Object& thing);
    static Finger* OfPointer();                 // that of Input::Pointer()
    static Point PlaceOf(int touch);            // also of one that doesn't count
    static Offer OfferAt(Point screen);         // to a finger that comes down there
    static bool WouldTap(const Finger& finger); // if it were lifted now
    static void Cancel(Finger& finger);         // tells all ends now
    static void UseBack();                      // the back key was for the UI: the game doesn't see it
    static bool BackRests();                    // pressed now, it would only repeat itself
    static Point WheelPlace();
};

/// Straight into the scene, from a place of the screen.
struct Beam {
    Point3 _from, _direction;
    /// Where it meets the object's own plane. No: the object is flat or seen from the side.
    bool Meets(const Object& object, Point& place) const;
};

/// Also the object itself. No: there is none, or it lies elsewhere.
bool IsInside(const Object* object, const Object* of);

struct ElementHit {
    Object* _object = nullptr;
    float _distance = 0; // 0 for what lies over everything that cameras see
};
ElementHit TopmostElement(Point screen, const Object* except = nullptr);
/// That a finger at any place could touch now, but nothing that lies below another one at the tapped place.
std::vector<Ref<Object>> ElementsInReach(Point tapped);
std::vector<Ref<Component>> BackListeners(); // in the order in which they are asked
}
