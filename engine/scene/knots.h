#pragma once
#include "values.h"
#include <span>

namespace engine {

/// Like Curve::At, for knots that don't come from a data file. Their times must ascend.
float CurveAt(std::span<const Curve::Knot> knots, float time);

}
