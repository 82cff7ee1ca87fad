#pragma once
#include <cstddef>
#include <string>
#include <vector>

namespace engine {

/// As long as a CardLoad exists, it measures how much the graphics card has to do for the screen. To do so it draws the
/// screen once more, twice a second.
class CardLoad {
public:
    CardLoad();
    ~CardLoad();
    CardLoad(const CardLoad&) = delete;

    std::string Report() const; // one line

private:
    friend struct LoadWatch;
    std::vector<double> _layers, _edged;
    size_t _pictures = 0, _whileGrowing = 0; // most bytes of pictures on the card; the second also counts
                                             // short peaks while the atlas grew
};

/// How often each pixel is painted with flat things on average: in all, and in the slower way that corners, borders and
/// masks need.
struct PaintedLayers {
    double _all = 0, _edged = 0;
};

}
