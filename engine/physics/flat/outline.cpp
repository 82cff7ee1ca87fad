#include "flat.h"
#include <algorithm>

namespace engine {

// Splits outlines of any form into a few convex pieces. Corners are cut off one after the other ("ears"), then pieces
// that fit together are joined.

void Pieces::Hull(const Point* points, int count, float radius)
{
    FlatPiece piece;
    piece._count = std::min(count, FlatPiece::Most);
    std::copy_n(points, piece._count, piece._points);
    piece._radius = radius;
    _list.push_back(piece);
}

namespace {
using Corners = std::vector<Point>;

float TurnAt(const Corners& corners, size_t i)
{
    const size_t count = corners.size();
    const Point before = corners[(i + count - 1) % count], here = corners[i], after = corners[(i + 1) % count];
    return Cross(here - before, after - here);
}
bool IsConvex(const Corners& corners)
{
    for (size_t i = 0; i < corners.size(); ++i)
        if (TurnAt(corners, i) < 0)
            return false;
    return true;
}

bool IsEar(const Corners& corners, size_t i)
{
    if (TurnAt(corners, i) <= 0)
        return false;
    const size_t count = corners.size(), before = (i + count - 1) % count, after = (i + 1) % count;
    const Point a = corners[before], b = corners[i], c = corners[after];
    for (size_t k = 0; k < count; ++k) {
        const Point p = corners[k];
        if (k != i && k != before && k != after && Cross(b - a, p - a) >= 0 && Cross(c - b, p - b) >= 0 &&
            Cross(a - c, p - c) >= 0 && !(p == a) && !(p == c))
            return false;
    }
    return true;
}

std::vector<Corners> CutEars(Corners corners)
{
    std::vector<Corners> ears;
    while (corners.size() > 3) {
        const size_t count = corners.size();
        size_t ear = 0;
        while (ear < count && !IsEar(corners, ear))
            ++ear;
        if (ear == count) { // it crosses itself somewhere: drop the flattest corner
            const auto flatter = [&](size_t a, size_t b) {
                return std::fabs(TurnAt(corners, a)) < std::fabs(TurnAt(corners, b));
            };
            ear = 0;
            for (size_t i = 1; i < count; ++i)
                ear = flatter(i, ear) ? i : ear;
        } else
            ears.push_back({corners[(ear + count - 1) % count], corners[ear], corners[(ear + 1) % count]});
        corners.erase(corners.begin() + ear);
    }
    ears.push_back(corners);
    return ears;
}

/// Joins two pieces along a common side, if the whole is convex.
bool Join(Corners& piece, const Corners& other)
{
    const size_t count = piece.size(), others = other.size();
    if (count + others - 2 > size_t(FlatPiece::Most))
        return false;
    for (size_t i = 0; i < count; ++i)
        for (size_t k = 0; k < others; ++k) {
            if (!(piece[i] == other[(k + 1) % others]) || !(piece[(i + 1) % count] == other[k]))
                continue;
            Corners joined;
            for (size_t n = 1; n <= count; ++n)
                joined.push_back(piece[(i + n) % count]);
            for (size_t n = 2; n < others; ++n)
                joined.push_back(other[(k + n) % others]);
            if (!IsConvex(joined))
                return false;
            piece = std::move(joined);
            return true;
        }
    return false;
}
}

void Pieces::Outline(const std::vector<Point>& points, Point at)
{
    Corners corners;
    for (const Point point : points)
        if (corners.empty() || !(corners.back() == point + at))
            corners.push_back(point + at);
    while (corners.size() > 1 && corners.front() == corners.back())
        corners.pop_back();
    if (corners.size() < 3)
        return;
    float area = 0;
    for (size_t i = 0; i < corners.size(); ++i)
        area += Cross(corners[i], corners[(i + 1) % corners.size()]);
    if (area < 0)
        std::reverse(corners.begin(), corners.end());
    if (corners.size() <= size_t(FlatPiece::Most) && IsConvex(corners))
        return Hull(corners.data(), int(corners.size()));

    std::vector<Corners> pieces = CutEars(corners);
    for (size_t i = 0; i < pieces.size(); ++i)
        for (size_t k = i + 1; k < pieces.size();)
            if (Join(pieces[i], pieces[k])) {
                pieces.erase(pieces.begin() + k);
                k = i + 1;
            } else
                ++k;
    for (const Corners& piece : pieces)
        Hull(piece.data(), int(piece.size()));
}

}
