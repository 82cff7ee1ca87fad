#pragma once
#include "graphic.h"

namespace engine {

constexpr Colour operator*(Colour a, Colour b) { return {a._r * b._r, a._g * b._g, a._b * b._b, a._a * b._a}; }

/// Tints all objects below its own object: when they are drawn, the colours and opacity of their graphics and solids
/// (three-dimensional bodies) are multiplied by the tint. When tweens and animation clips fade or tint a figure that
/// consists of several objects, they add a ChildrenTint to it.
class ChildrenTint final : public DrawGroup {
public:
    Colour Tint() const { return _tint; }
    void SetTint(Colour tint)
    {
        _tint = tint;
        Changed();
    }

private:
    Colour _tint;
    DESCRIBE(ChildrenTint, DrawGroup, _tint, SetTint)
};

}
