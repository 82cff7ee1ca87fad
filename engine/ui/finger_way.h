#pragma once
#include "engine/scene/space.h"
#include <vector>

namespace engine {

/// Every place where the finger of Input::Pointer() was since the last frame, while it is down and as it goes up. The
/// last one is its position. Who draws follows them all, or quick strokes get corners.
const std::vector<Point>& FingerWay();

}
