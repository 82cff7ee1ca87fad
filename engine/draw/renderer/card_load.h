#pragma once
#include <cstddef>
#include <string>
#include <vector>

namespace engine {

/// As long as a CardLoad exists, it measures the work of the graphics card, and the memory that pictures take there.
/// Every 30 frames, it draws the screen an extra time and counts how often each pixel is painted.
class CardLoad {
public:
    CardLoad();
    ~CardLoad();
    CardLoad(const CardLoad&) = delete;

    std::string Report() const; // one line

private:
    friend struct LoadWatch;
    std::vector<double> _layers, _edged;
    /// The most bytes that pictures took on the card. Most pictures share one large texture, the atlas. When the atlas
    /// grows, the card holds the old and the new texture for a moment. Only _whileGrowing counts both.
    size_t _pictures = 0, _whileGrowing = 0;
};

/// How often flat (2D) graphics paint each pixel, on average. `_all` counts everything. `_edged` only counts what is
/// painted in the slower way that corners, borders and masks need.
struct PaintedLayers {
    double _all = 0, _edged = 0;
};

}
