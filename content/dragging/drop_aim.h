#pragma once
#include "engine/core.h"

/// Children sometimes drop a card a few millimetres beside the place that they mean. This class finds that place. But
/// it finds nothing in these cases, because the child may have meant something else:
/// - Another place or card is nearly as close.
/// - Another place lies farther on in the direction of the drag. The child may have let go of the card too early.
/// - The card is still near the place that it came from, or was moving back there.
class DropAim {
public:
    /// Call this when the child begins to drag a card. `isAtHome` is false if the card was still gliding back to its
    /// place after an earlier drag.
    void Take(const Object& thing, bool isAtHome);
    void Follow(Point finger); // call it whenever the finger moves
    /// Call this when the card was dropped beside all places. Returns the object that the child would have hit with a
    /// better aim: the place that was meant, or an object inside that place. Returns null if it isn't clear which place
    /// was meant, or if that place takes no touches, such as a full slot.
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
