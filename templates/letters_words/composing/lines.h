#pragma once
#include "engine/core.h"

namespace composing {

/// Arranges the objects in `room` in lines, each from right to left. If they don't fit, `room` is scaled down with all
/// objects in it. The number of lines is chosen so that the objects stay as large as possible.
void SetInLines(Object& room, const std::vector<Object*>& children, Point gap);

}
