#pragma once
#include "engine/core.h"

namespace composing {

/// Arranges the children of `room` in lines from the right, each in its own size, and scales `room` down if they don't
/// fit. Chooses the number of children per line that leaves them largest; if several numbers do, the smallest.
void SetInLines(Object& room, const std::vector<Object*>& children, Point gap);

}
