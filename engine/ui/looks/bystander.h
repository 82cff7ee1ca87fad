#pragma once
#include "engine/draw/graphic.h"
#include "engine/scene/needs_beside.h"
#include <cmath>
#include <span>

namespace engine {

/// Decoration at a side of the screen, which is seen whole or not at all. Where its own place lies beyond the edge, it
/// moves inwards, as long as it leaves the middle free and lands on no other; else it isn't drawn.
class Bystander final : public Component, public NeedsBeside<Graphic> {
public:
    /// Before each picture, the nearest to the middle first: these stand already.
    void Fit(std::span<Bystander* const> standing);
    float FromMiddle() const { return std::abs(_home._x); }

    float _free = 1024; // units to each side of the middle: a tablet's screen

private:
    void OnEnable() override;
    Point HalfSize() const;
    bool LandsOn(const Bystander& other) const;

    Point _home; // where it stands on a screen that is wide enough
    DESCRIBE(Bystander, Component, _free)
};

}
