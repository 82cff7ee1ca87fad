#pragma once
#include "layout.h"

namespace engine {

struct InkStyle {
    bool _bold = false, _italic = false, _underline = false;
};

/// A picture of several letters of one line. Joined letters overlap: if each letter had its own picture, you would see
/// the overlaps.
struct Ink {
    int _width = 0, _height = 0;
    int _left = 0, _bottom = 0;     // pixels from the origin
    std::vector<uint8_t> _coverage; // lowest row first
};

/// `origin` is on the baseline. `pixels`: real pixels for each unit of the layout.
Ink DrawLetters(Typeface& face, const TextQuad* first, const TextQuad* last, Point origin, float size, float pixels,
                InkStyle style = {});

}
