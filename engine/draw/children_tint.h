#pragma once
#include "graphic.h"

namespace engine {

constexpr Colour operator*(Colour a, Colour b) { return {a._r * b._r, a._g * b._g, a._b * b._b, a._a * b._a}; }

/// Tints everything below its object: multiplies the colour and opacity of all pictures and solids there, without
/// changing their own values. When tweens and animation clips fade or tint a figure of several parts, they add a
/// ChildrenTint to it.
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
