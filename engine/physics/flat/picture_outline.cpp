#include "picture_outline.h"
#include "engine/draw/texture.h"
#include "engine/scene/space.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

namespace {
/// Opaque cells of a coarse grid over the picture, with an empty rim.
struct Cells {
    explicit Cells(const Texture& picture)
    {
        constexpr int most = 128;
        const int width = picture.Width(), height = picture.Height();
        _pixels = std::max(1, (std::max(width, height) + most - 1) / most);
        _width = (width + _pixels - 1) / _pixels + 2;
        _height = (height + _pixels - 1) / _pixels + 2;
        _cells.resize(size_t(_width) * _height);
        const std::vector<uint8_t> pixels = picture.Pixels();
        std::vector<int> sums(_cells.size());
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x)
                sums[Place(x / _pixels + 1, y / _pixels + 1)] += pixels[(size_t(y) * width + x) * 4 + 3];
        for (size_t i = 0; i < sums.size(); ++i)
            _cells[i] = sums[i] > 128 * _pixels * _pixels / 2;
    }
    size_t Place(int x, int y) const { return size_t(y) * _width + x; }
    bool IsOpaque(int x, int y) const { return _cells[Place(x, y)]; }

    int _pixels, _width, _height;
    std::vector<char> _cells;
};

/// Walks along the sides of the cells, with the opaque ones to the left.
std::vector<Point> WalkAround(const Cells& cells, int startX, int startY)
{
    constexpr int waysX[] = {1, 0, -1, 0}, waysY[] = {0, 1, 0, -1};
    std::vector<Point> corners;
    int x = startX, y = startY, way = 0; // from the lower left corner of the start cell, to the right
    for (;;) {
        // the two cells ahead, on both sides of the way
        const int leftX = x + (waysX[way] - waysY[way] - 1) / 2, leftY = y + (waysY[way] + waysX[way] - 1) / 2;
        const bool left = cells.IsOpaque(leftX, leftY);
        const bool right = cells.IsOpaque(leftX + waysY[way], leftY - waysX[way]);
        if (left == right || !left) {
            corners.push_back({float(x), float(y)});
            way = (way + (left ? 3 : 1)) % 4;
        }
        if (!corners.empty() && x == startX && y == startY && way == 0)
            return corners;
        x += waysX[way];
        y += waysY[way];
    }
}

/// Makes a line simpler: leaves out corners that are no farther than `most` from the new line, and adds the others to
/// `kept`.
void Simplify(const std::vector<Point>& corners, size_t from, size_t to, float most, std::vector<Point>& kept)
{
    const Point a = corners[from], b = corners[to % corners.size()], way = Direction(b - a);
    size_t farthest = from;
    float distance = most;
    for (size_t i = from + 1; i < to; ++i) {
        const float own = way == Point{} ? Distance(corners[i], a) : std::fabs(Cross(way, corners[i] - a));
        if (own > distance) {
            distance = own;
            farthest = i;
        }
    }
    if (farthest == from)
        return kept.push_back(a);
    Simplify(corners, from, farthest, most, kept);
    Simplify(corners, farthest, to, most, kept);
}

/// Marks an opaque area in `done`, so that it gets only one outline. Returns the number of its cells. The cells
/// themselves don't change.
int Erase(Cells& cells, std::vector<char>& done, int startX, int startY)
{
    std::vector<std::pair<int, int>> open{{startX, startY}};
    int count = 0;
    while (!open.empty()) {
        const auto [x, y] = open.back();
        open.pop_back();
        if (!cells.IsOpaque(x, y) || std::exchange(done[cells.Place(x, y)], 1))
            continue;
        ++count;
        for (const auto [wayX, wayY] : {std::pair{1, 0}, {-1, 0}, {0, 1}, {0, -1}})
            open.push_back({x + wayX, y + wayY});
    }
    return count;
}
}

std::vector<std::vector<Point>> OutlinesOf(const Texture& picture)
{
    std::vector<std::vector<Point>> outlines;
    if (!picture)
        return outlines;
    Cells cells(picture);
    std::vector<char> done(cells._cells.size());
    const Point scale{float(cells._pixels) / picture.Width(), float(cells._pixels) / picture.Height()};
    for (int y = 1; y + 1 < cells._height; ++y)
        for (int x = 1; x + 1 < cells._width; ++x) {
            if (!cells.IsOpaque(x, y) || done[cells.Place(x, y)])
                continue;
            if (Erase(cells, done, x, y) < 4)
                continue;
            std::vector<Point> kept;
            const std::vector<Point> corners = WalkAround(cells, x, y);
            Simplify(corners, 0, corners.size(), 1.2f, kept);
            for (Point& point : kept)
                point = (point - Point{1, 1}) * scale;
            if (kept.size() > 2)
                outlines.push_back(std::move(kept));
        }
    return outlines;
}

}
