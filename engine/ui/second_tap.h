#pragma once
#include "engine/scene/object.h"

namespace engine {

/// A row of quick taps. They count as a single tap, because small children often tap twice or more. A tap belongs to
/// the row if it comes less than half a second after the previous tap, and less than one second after the first.
class TapRow {
public:
    bool GoesOn() const;  // a tap now would belong to the row
    bool IsQuick() const; // a tap now would come before the child can react to what the last tap did
    void Begin();         // call when a tap begins that isn't ignored; that tap starts a new row
    void End();           // call when any tap ends
    void Reset() { *this = {}; }

private:
    double _firstEnd = -1e9, _lastBegin = -1e9, _lastEnd = -1e9;
    bool _isFirst = false;
};

/// Ignores a quick second tap in the same place if it would hit something that the first tap has brought up: the child
/// didn't mean that.
/// Internals of input, pointer and controls; others never include this.
struct SecondTap {
    static bool IsNear(Point one, Point other); // a child's second tap is up to a centimetre beside the first
    /// Returns true if a tap at this point is meant for the thing that is there now. `element` is the topmost UI
    /// element there, or null. `listener` is the object that would hear the tap, or null.
    static bool IsMeant(const Object* element, const Object* listener, Point at);
    /// Whether the listener was elsewhere when the first tap began, and has moved to `at` since.
    static bool HasCome(const Object& listener, Point at);
    /// Whether a tap now would only repeat the last one that the listener heard.
    static bool Repeats(const Object& listener);

    /// Returns true if a tap at this point would be heard now. Returns false if it would be ignored, because it may be
    /// the second tap of a child who taps twice.
    static bool IsHeardAt(Point screen);

    static void Begin(const Object* element, const Object* listener, Point at); // call when a tap that is heard begins
    static void End(Point at);                                                  // call when any tap ends
    static void Reset();                                                        // forgets the last tap
    static void TakeBack(); // undoes the last Begin(): the touch came from a resting hand, not from a finger
};

}
