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
    /// Places the decoration. Called before each frame is drawn, first for the decoration nearest to the middle.
    /// `standing` lists all decoration that has been placed in this frame already.
    void Fit(std::span<Bystander* const> standing);
    float FromMiddle() const { return std::abs(_home._x); }

    /// When the decoration moves inwards, it stays at least this many units away from the middle. 1024 is half the
    /// width of a tablet's screen.
    float _free = 1024;

private:
    void OnEnable() override;
    Point HalfSize() const;
    bool LandsOn(const Bystander& other) const;

    Point _home; // its place on a screen that is wide enough
    DESCRIBE(Bystander, Component, _free)
};

}
