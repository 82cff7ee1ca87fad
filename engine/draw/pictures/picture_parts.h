#pragma once
#include <cstdint>
#include <vector>

namespace engine {

/// A part of a picture. Where that is clear it has none.
struct PicturePart {
    int _left = 0, _low = 0, _right = 0, _high = 0; // texels
    bool _isOpaque = false;                         // hides what lies behind
};

/// Few parts, none over another, which leave out most of what is clear and tell most of what is opaque. All of them
/// keep away from other texels, which mix with theirs in smaller copies of the picture. The largest opaque one comes
/// first. `row`: texels from one row to the next.
std::vector<PicturePart> FindParts(int width, int height, const uint8_t* rgba, int row);

}
