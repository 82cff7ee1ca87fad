#pragma once
#include "values.h"
#include <span>

namespace engine {

/// Draws a smooth line through the knots, each of which is a time and a value, and returns the line's value at `time`.
/// The knots must be sorted by time. For knots from a data file, use a Curve (values.h).
float CurveAt(std::span<const Curve::Knot> knots, float time);

}
