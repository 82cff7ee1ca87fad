#include "picture_parts.h"
#include <algorithm>

namespace engine {

namespace {
constexpr int Cell = 16; // texels

enum class Shows : uint8_t { Nothing, Something, Everything }; // Everything: it hides all that is behind

struct Box {
    int _left = 0, _low = 0, _right = 0, _high = 0; // cells
    int Area() const { return (_right - _left) * (_high - _low); }
};

struct Cells {
    int _columns, _rows;
    std::vector<Shows> _cells;

    Cells(int width, int height, const uint8_t* rgba, int row);
    Shows& At(int x, int y) { return _cells[size_t(y) * _columns + x]; }
    Shows At(int x, int y) const { return _cells[size_t(y) * _columns + x]; }
    Cells AwayFromOthers() const;
    Box Largest(Shows kind, const Box& within) const;
};

Cells::Cells(int width, int height, const uint8_t* rgba, int row)
    : _columns((width + Cell - 1) / Cell), _rows((height + Cell - 1) / Cell), _cells(size_t(_columns) * _rows)
{
    constexpr uint8_t Opaque = 254; // the difference can't be seen
    std::vector<uint8_t> least(_cells.size(), 255), most(_cells.size(), 0);
    for (int y = 0; y < height; ++y)
        for (int column = 0; column < _columns; ++column) {
            const uint8_t* alpha = rgba + (size_t(y) * row + column * Cell) * 4 + 3;
            const size_t cell = size_t(y / Cell) * _columns + column;
            uint8_t low = least[cell], high = most[cell];
            for (int x = std::min(Cell, width - column * Cell); x > 0; --x, alpha += 4) {
                low = std::min(low, *alpha);
                high = std::max(high, *alpha);
            }
            least[cell] = low;
            most[cell] = high;
        }
    for (size_t i = 0; i < _cells.size(); ++i)
        _cells[i] = least[i] >= Opaque ? Shows::Everything : most[i] ? Shows::Something : Shows::Nothing;
}

Cells Cells::AwayFromOthers() const
{
    Cells result = *this;
    for (int y = 0; y < _rows; ++y)
        for (int x = 0; x < _columns; ++x)
            for (int j = std::max(y - 1, 0); j <= std::min(y + 1, _rows - 1); ++j)
                for (int i = std::max(x - 1, 0); i <= std::min(x + 1, _columns - 1); ++i)
                    if (At(i, j) != At(x, y))
                        result.At(x, y) = Shows::Something;
    return result;
}

Box Cells::Largest(Shows kind, const Box& within) const
{
    Box largest;
    std::vector<int> heights(_columns); // how many cells of this kind each column has, from the present row down
    for (int y = within._low; y < within._high; ++y) {
        for (int x = within._left; x < within._right; ++x)
            heights[x] = At(x, y) == kind ? heights[x] + 1 : 0;
        for (int left = within._left; left < within._right; ++left) {
            int height = heights[left];
            for (int x = left; x < within._right && height * (within._right - left) > largest.Area(); ++x) {
                height = std::min(height, heights[x]);
                if (height * (x + 1 - left) > largest.Area())
                    largest = {left, y + 1 - height, x + 1, y + 1};
            }
        }
    }
    return largest;
}

class Cutter {
public:
    explicit Cutter(const Cells& cells) : _cells(cells) { Cut({0, 0, cells._columns, cells._rows}); }
    struct Part {
        Box _box;
        bool _isOpaque;
    };
    std::vector<Part> _parts;

private:
    /// Takes out the largest box that is all clear or all opaque, and goes on with the areas around it.
    void Cut(const Box& whole)
    {
        if (!whole.Area())
            return;
        const Box clear = _cells.Largest(Shows::Nothing, whole), opaque = _cells.Largest(Shows::Everything, whole);
        const bool isOpaque = opaque.Area() > clear.Area();
        const Box& best = isOpaque ? opaque : clear;
        constexpr int Least = 64; // cells; drawing another part has its cost, too
        if (best.Area() < std::min(Least, whole.Area())) {
            _parts.push_back({whole, false});
            return;
        }
        if (isOpaque)
            _parts.push_back({best, true});
        Cut({whole._left, whole._low, whole._right, best._low});
        Cut({whole._left, best._low, best._left, best._high});
        Cut({best._right, best._low, whole._right, best._high});
        Cut({whole._left, best._high, whole._right, whole._high});
    }

    const Cells& _cells;
};
}

std::vector<PicturePart> FindParts(int width, int height, const uint8_t* rgba, int row)
{
    const Cells cells = Cells(width, height, rgba, row).AwayFromOthers();
    std::vector<PicturePart> parts;
    for (const auto& [box, isOpaque] : Cutter(cells)._parts)
        parts.push_back({box._left * Cell, box._low * Cell, std::min(box._right * Cell, width),
                         std::min(box._high * Cell, height), isOpaque});
    const auto opaqueArea = [](const PicturePart& part) {
        return part._isOpaque * (part._right - part._left) * (part._high - part._low);
    };
    const auto largest = std::max_element(parts.begin(), parts.end(), [&](const PicturePart& a, const PicturePart& b) {
        return opaqueArea(a) < opaqueArea(b);
    });
    if (largest != parts.end())
        std::swap(*largest, parts.front());
    return parts;
}

}
