#pragma once
#include "engine/core.h"

namespace composing {

/// Arranges the children of `room` in lines from the right, and scales `room` down if they don't fit. Puts as many
/// children on a line as it takes to keep them as large as possible.
void SetInLines(Object& room, const std::vector<Object*>& children, Point gap);

}
