#pragma once
#include "engine/scene/object.h"

namespace engine {

/// Small children tap twice and more: taps with less than half a second between them are one. Who never pauses is heard
/// once a second.
class TapRow {
public:
    bool GoesOn() const;  // a tap now would only repeat the first one
    bool IsQuick() const; // nobody who looks what a tap does, and wants it again, taps so soon
    void Begin();         // this tap is heard, and is the first
    void End();           // of any tap
    void Reset() { *this = {}; }

private:
    double _firstEnd = -1e9, _lastBegin = -1e9, _lastEnd = -1e9;
    bool _isFirst = false;
};

/// What a tap has brought wasn't meant by those that follow it in the same place: it doesn't hear them. The inside of
/// input, pointer and controls; others never include this.
struct SecondTap {
    static bool IsNear(Point one, Point other); // a child's second tap is up to a centimetre beside the first
    /// Is a tap here for what is there now? That is an element and who listens to it, or none: the scene.
    static bool IsMeant(const Object* element, const Object* listener, Point at);
    /// It stood elsewhere as the first tap began, and has moved to where that was.
    static bool HasCome(const Object& listener, Point at);
    /// Would a tap now only repeat the one that it has heard?
    static bool Repeats(const Object& listener);

    /// No: for now a tap there would be taken for the second one of a child who taps twice.
    static bool IsHeardAt(Point screen);

    static void Begin(const Object* element, const Object* listener, Point at); // a tap that is heard
    static void End(Point at);                                                  // of any tap
    static void Reset();                                                        // it was no tap
    static void TakeBack(); // what the last Begin told: it was no finger
};

}
