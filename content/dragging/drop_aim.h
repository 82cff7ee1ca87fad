#pragma once
#include "engine/core.h"

/// Children sometimes drop a card a few millimetres beside the place that they mean. This class finds that place: it is
/// the nearest one within reach. If the child may have meant something else, the class finds nothing. That is so if
/// another place or card is nearby, if another place is farther on in the same direction, or if the card is still near
/// the place that it came from.
class DropAim {
public:
    /// Call this when a drag begins. `isAtHome` is false if the child has caught the card while it was gliding back.
    void Take(const Object& thing, bool isAtHome);
    void Follow(Point finger); // call it whenever the finger moves
    /// Call this when the child drops the card. Returns the place that the child meant. If a finger would touch a child
    /// object of that place, such as its picture, returns the child object instead. Returns null if the child's aim
    /// isn't clear, or if the place accepts nothing now.
    Object* Beside(Point finger, const std::vector<Object*>& places, const std::vector<Object*>& cards) const;

private:
    float FromHome(Point finger) const;
    bool LeadsTo(const Object& place, Point finger) const;

    Point _lowest, _highest; // corners of the place that the card was taken from, on the screen
    float _farthest = 0;     // the greatest distance that the finger has had from that place
};

/// Returns all objects that have a component of this type.
template <class Part>
std::vector<Object*> AllWith()
{
    std::vector<Object*> all;
    for (const Part& part : All<Part>())
        all.push_back(&part.Owner());
    return all;
}
