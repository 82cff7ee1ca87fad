#pragma once
#include "values.h"
#include <span>

namespace engine {

/// Returns the value that a smooth line through the knots has at `time`. Each knot is a time and a value. The knots
/// must be sorted by time. For knots from a data file, use a Curve (values.h).
float CurveAt(std::span<const Curve::Knot> knots, float time);

}
