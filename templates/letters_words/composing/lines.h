#pragma once
#include "engine/core.h"

namespace composing {

/// Sets children of the room in lines from the right, each in its own size, and makes the room smaller if they need it.
/// A line holds as many as leaves them largest; where that is all the same, as few as possible.
void SetInLines(Object& room, const std::vector<Object*>& children, Point gap);

}
