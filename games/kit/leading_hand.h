#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

/// Makes the hand of assets/Games/Kit/Hands/Drag.json show a drag from one place to another. The hand stays upright,
/// whatever the direction.
class LeadingHand final : public Component {
public:
    void Lead(Point3 from, Point3 to); // `from` and `to` are places in the world

private:
    Needed<Object> _hand;
    float _size = 1;

    DESCRIBE(LeadingHand, Component, _hand, _size)
};
