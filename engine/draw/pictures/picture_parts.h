#pragma once
#include <cstdint>
#include <vector>

namespace engine {

/// A visible part of a picture. Clear areas belong to no part.
struct PicturePart {
    int _left = 0, _low = 0, _right = 0, _high = 0; // texels
    bool _isOpaque = false;                         // hides what lies behind
};

/// Divides a picture into few parts that don't overlap. Most clear areas are left out, and most opaque areas are parts
/// of their own. The outermost texels of such an area belong to the parts beside it, because neighbouring texels mix in
/// smaller copies of the picture. The largest opaque part comes first. `row`: texels from one row to the next.
std::vector<PicturePart> FindParts(int width, int height, const uint8_t* rgba, int row);

}
