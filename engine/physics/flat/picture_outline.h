#pragma once
#include "engine/scene/values.h"
#include <vector>

namespace engine {

class Texture;

/// A line around each separate opaque part of a picture, holes filled, counter-clockwise. Places are parts of the
/// picture from its lower left corner. Parts of a few pixels are left out.
std::vector<std::vector<Point>> OutlinesOf(const Texture& picture);

}
