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

    /// Half the width of the screen's middle part, which decoration must not cover when it moves inwards. By default,
    /// this part is as wide as a tablet's screen. So on a tablet, decoration that would have to move isn't drawn.
    float _free = 1024;

private:
    void OnEnable() override;
    Point HalfSize() const;
    bool LandsOn(const Bystander& other) const;

    Point _home; // its place on a screen that is wide enough
    DESCRIBE(Bystander, Component, _free)
};

}
