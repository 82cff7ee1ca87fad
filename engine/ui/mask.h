#pragma once
#include "engine/draw/graphic.h"

namespace engine {

/// Cuts everything below it at its own rectangle, also turned; touches outside don't count. Two inside each other at
/// most.
class Mask final : public DrawGroup {
public:
    float _corner = 0; // radius

    bool HasMask(DrawGroup::Mask& mask) const override;

    DESCRIBE(Mask, DrawGroup, _corner)
};

}
