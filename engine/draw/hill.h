#pragma once
#include "graphic.h"

namespace engine {

/// A soft hill or wave for a background. It fills the object's rectangle below a smooth line.
class Hill final : public Graphic {
public:
    void Draw(Painter& painter) override;

private:
    void OnFrame() override;
    std::vector<float> _heights{0.5f, 1, 0.6f}; // from left to right, as parts of the rectangle's height
    /// If not 0, the line has this many equal waves, and _heights isn't used.
    int _waves = 0;
    float _depth = 0.3f; // how deep the valleys between the waves are, as a part of the rectangle's height
    /// How many waves pass in a second, moving to the right. To save the battery, they don't move in every frame.
    float _speed = 0;
    Colour _colour;
    Colour _lower{-1, 0, 0, 0}; // colour at the bottom; negative red: the same as _colour
    float _moved = 0, _waited = 0;
    DESCRIBE(Hill, Graphic, _heights, _waves, _depth, _speed, _colour, _lower)
};

}
