#pragma once
#include <cstdint>
#include <vector>

namespace engine {

/// A rectangle of a picture in which something can be seen. Transparent areas belong to no part.
struct PicturePart {
    int _left = 0, _low = 0, _right = 0, _high = 0; // texels
    bool _isOpaque = false;                         // hides what is behind it
};

/// Divides a picture into a few parts that don't overlap. Most transparent areas are left out, and most opaque areas
/// are parts of their own. The largest opaque part comes first. `row` is the number of texels from one row to the next.
///
/// An opaque part ends a little inside the opaque area that it stands for. At the very edge of that area, the smaller
/// copies of the picture (mipmaps) may be translucent.
std::vector<PicturePart> FindParts(int width, int height, const uint8_t* rgba, int row);

}
