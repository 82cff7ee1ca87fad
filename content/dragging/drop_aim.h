#pragma once
#include "engine/core.h"

/// A small finger lets go some millimetres beside the place that it means. So the nearest place counts, if it is in
/// reach and nothing else could be meant: not another place, also not one farther on the same way, no card that waits
/// beside it, not its home nor the way there.
class DropAim {
public:
    void Take(const Object& thing, bool isAtHome); // no: caught on its way there
    void Follow(Point finger);
    /// What a finger on that place would be over. None: no place was clearly meant, or this one takes nothing now.
    Object* Beside(Point finger, const std::vector<Object*>& places, const std::vector<Object*>& cards) const;

private:
    float FromHome(Point finger) const;
    bool LeadsTo(const Object& place, Point finger) const;

    Point _lowest, _highest; // corners of its home, on the screen
    float _farthest = 0;     // that the finger has been from there
};

template <class Part>
std::vector<Object*> AllWith()
{
    std::vector<Object*> all;
    for (const Part& part : All<Part>())
        all.push_back(&part.Owner());
    return all;
}
