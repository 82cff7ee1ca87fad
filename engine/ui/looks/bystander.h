#pragma once
#include "engine/draw/graphic.h"
#include "engine/scene/needs_beside.h"
#include <cmath>
#include <span>

namespace engine {

/// Decoration at a side of the screen, which is drawn whole or not at all. If its place lies beyond the edge, it moves
/// inwards. If it would then cover the middle or other decoration, it isn't drawn.
class Bystander final : public Component, public NeedsBeside<Graphic> {
public:
    /// Called before each frame is drawn, for those nearest to the middle first. `standing` are already placed.
    void Fit(std::span<Bystander* const> standing);
    float FromMiddle() const { return std::abs(_home._x); }

    float _free = 1024; // units that stay free on each side of the middle: a tablet's screen

private:
    void OnEnable() override;
    Point HalfSize() const;
    bool LandsOn(const Bystander& other) const;

    Point _home; // its place on a screen that is wide enough
    DESCRIBE(Bystander, Component, _free)
};

}
