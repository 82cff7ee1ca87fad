#pragma once
#include "engine/core.h"

/// Finds the place that a child meant when it dropped a card a few millimetres beside it. This is the nearest place in
/// reach, unless the child could have meant something else: another place, perhaps one farther on in the same
/// direction; another card nearby; or to take the card back to where it came from.
class DropAim {
public:
    void Take(const Object& thing, bool isAtHome); // isAtHome: false if the child caught it while it glided home
    void Follow(Point finger);
    /// The object that a finger on the meant place would touch. Null if no place was clearly meant, or if the place
    /// accepts nothing now.
    Object* Beside(Point finger, const std::vector<Object*>& places, const std::vector<Object*>& cards) const;

private:
    float FromHome(Point finger) const;
    bool LeadsTo(const Object& place, Point finger) const;

    Point _lowest, _highest; // corners of the place that the card was taken from, on the screen
    float _farthest = 0;     // the finger's greatest distance from that place
};

template <class Part>
std::vector<Object*> AllWith()
{
    std::vector<Object*> all;
    for (const Part& part : All<Part>())
        all.push_back(&part.Owner());
    return all;
}
