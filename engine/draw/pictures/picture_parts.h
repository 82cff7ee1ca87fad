#pragma once
#include <cstdint>
#include <vector>

namespace engine {

/// One of the rectangles that have to be drawn to show a picture. Large transparent areas belong to no part, but small
/// ones can lie within a part.
struct PicturePart {
    int _left = 0, _low = 0, _right = 0, _high = 0; // texels
    bool _isOpaque = false;                         // hides what is behind it
};

/// Divides a picture into a few parts that don't overlap. Large transparent areas are left out. Large opaque areas
/// become parts of their own, and the largest of them comes first. Small areas of both kinds stay within other parts,
/// because each part takes time to draw. `row` is the number of texels from one row to the next.
///
/// An opaque part is a little smaller than the opaque area in the picture. The reason is that the smaller copies of the
/// picture (mipmaps) may be translucent at the very edge of this area.
std::vector<PicturePart> FindParts(int width, int height, const uint8_t* rgba, int row);

}
