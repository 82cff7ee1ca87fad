#pragma once
#include "engine/core.h"

/// Finds the place that a child meant when it dropped a card a few millimetres beside a place. This is the nearest
/// place within reach, unless the child could have meant something else: another place nearby, a place farther on in
/// the same direction, another card nearby, or the place that the card came from.
class DropAim {
public:
    void Take(const Object& thing, bool isAtHome); // isAtHome: false if the child caught it while it was gliding back
    void Follow(Point finger);
    /// Returns the place that the child meant, or the part of it that a finger would touch. Null if no place was
    /// clearly meant, or if the place accepts nothing now.
    Object* Beside(Point finger, const std::vector<Object*>& places, const std::vector<Object*>& cards) const;

private:
    float FromHome(Point finger) const;
    bool LeadsTo(const Object& place, Point finger) const;

    Point _lowest, _highest; // corners of the place that the card was taken from, on the screen
    float _farthest = 0;     // the finger's greatest distance from that place
};

/// All objects that have a component of this type.
template <class Part>
std::vector<Object*> AllWith()
{
    std::vector<Object*> all;
    for (const Part& part : All<Part>())
        all.push_back(&part.Owner());
    return all;
}
