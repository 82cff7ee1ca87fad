#pragma once
#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

namespace school {

/// A part of a picture, in pixels from the picture's upper left corner. `_right` and `_bottom` are the first column and
/// row that don't belong to the part any more.
struct Area {
    int _left = 0, _top = 0, _right = 0, _bottom = 0;
    int Width() const { return _right - _left; }
    int Height() const { return _bottom - _top; }
    void Include(const Area& other);
};

struct GreyPage {
    int _width = 0, _height = 0;
    std::vector<uint8_t> _light; // brightness, row by row from the top
    uint8_t At(int x, int y) const { return _light[size_t(y) * size_t(_width) + size_t(x)]; }
};

std::optional<GreyPage> ReadGreyPage(std::string_view png);

/// Returns the place of each word on the page: line by line from the top, and each line from right to left. Vowel marks
/// and punctuation count as parts of the word beside them.
std::vector<Area> FindWords(const GreyPage& page);

}
