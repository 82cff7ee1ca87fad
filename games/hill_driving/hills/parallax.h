#pragma once
#include "engine/core.h"

namespace hill_driving {

/// A layer of the sky that moves more slowly than the road. Its picture repeats, so it never ends.
class Parallax final : public Component {
private:
    void OnStart() override { _start = Owner().Anchored(); }
    void OnLateFrame() override;
    float _part = 0.2f;   // 0.2: on the screen, the layer moves at a fifth of the road's speed
    float _repeat = 3600; // the width after which the picture repeats, in units of the canvas

    Point _start;

    DESCRIBE(Parallax, Component, _part, _repeat)
};

}
