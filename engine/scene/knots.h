#pragma once
#include "values.h"
#include <span>

namespace engine {

/// As Curve::At, for knots that come from elsewhere than a data file. Their times ascend.
float CurveAt(std::span<const Curve::Knot> knots, float time);

}
