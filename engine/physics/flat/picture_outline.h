#pragma once
#include "engine/scene/values.h"
#include <vector>

namespace engine {

class Texture;

/// Returns an outline for each separate opaque part of a picture, counter-clockwise. Holes count as filled. Places are
/// fractions of the picture from its lower left corner. Parts of only a few pixels are left out.
std::vector<std::vector<Point>> OutlinesOf(const Texture& picture);

}
