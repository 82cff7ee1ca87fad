#pragma once
#include "graphic.h"

namespace engine {

/// A soft hill or wave of a background: fills the object's rectangle below a smooth line.
class Hill final : public Graphic {
public:
    void Draw(Painter& painter) override;

private:
    void OnFrame() override;
    std::vector<float> _heights{0.5f, 1, 0.6f}; // from left to right, as parts of the rectangle's height
    int _waves = 0;                             // instead of heights: so many equal waves
    float _depth = 0.3f;                        // of a wave, as a part of the height
    float _speed = 0;                           // waves a second; they run to the right, as an ornament
    Colour _colour;
    Colour _lower{-1, 0, 0, 0}; // at the bottom; none: the same
    float _moved = 0, _waited = 0;
    DESCRIBE(Hill, Graphic, _heights, _waves, _depth, _speed, _colour, _lower)
};

}
