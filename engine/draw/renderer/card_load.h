#pragma once
#include <cstddef>
#include <string>
#include <vector>

namespace engine {

/// While one lives it takes down what the graphics card has to do for the screen, which it draws once more twice a
/// second.
class CardLoad {
public:
    CardLoad();
    ~CardLoad();
    CardLoad(const CardLoad&) = delete;

    std::string Report() const; // one line

private:
    friend struct LoadWatch;
    std::vector<double> _layers, _edged;
    size_t _pictures = 0, _whileGrowing = 0; // bytes, at most
};

/// How often each pixel is painted with flat things on average, and how often the long way, with corners, borders
/// and masks.
struct PaintedLayers {
    double _all = 0, _edged = 0;
};

}
