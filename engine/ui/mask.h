#pragma once
#include "engine/draw/graphic.h"

namespace engine {

/// Clips everything below it to its own rectangle, even if that is turned. Touches outside don't count. At most two
/// masks can be nested.
class Mask final : public DrawGroup {
public:
    float _corner = 0; // radius

    bool HasMask(DrawGroup::Mask& mask) const override;

    DESCRIBE(Mask, DrawGroup, _corner)
};

}
