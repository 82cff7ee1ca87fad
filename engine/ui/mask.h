#pragma once
#include "engine/draw/graphic.h"

namespace engine {

/// Makes child objects visible only inside this object's rectangle. Touches outside the rectangle don't reach them. At
/// most two masks can be nested.
class Mask final : public DrawGroup {
public:
    float _corner = 0; // radius

    bool HasMask(DrawGroup::Mask& mask) const override;

    DESCRIBE(Mask, DrawGroup, _corner)
};

}
