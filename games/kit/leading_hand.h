#pragma once
#include "engine/core.h"

/// Leads Games/Kit/Hands/Drag from one place to another; the hand itself stays upright.
class LeadingHand final : public Component {
public:
    void Lead(Point3 from, Point3 to); // in the world

private:
    Ref<Object> _hand;
    float _size = 1;

    DESCRIBE(LeadingHand, Component, _hand, _size)
};
