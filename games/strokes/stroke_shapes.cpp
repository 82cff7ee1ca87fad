#include "games/strokes/stroke_shapes.h"
#include <algorithm>

namespace strokes {

float LengthOf(const Points& stroke)
{
    float length = 0;
    for (size_t i = 1; i < stroke.size(); ++i)
        length += Distance(stroke[i - 1], stroke[i]);
    return length;
}

Point MiddleOf(const Points& stroke, int samplesInAUnit)
{
    Point sum;
    int count = 0;
    for (size_t i = 1; i < stroke.size(); ++i) {
        const int samples = int(Distance(stroke[i - 1], stroke[i]) * samplesInAUnit) + 1;
        sum += Lerp(stroke[i - 1], stroke[i], 0.5f) * samples;
        count += samples;
    }
    return count > 0 ? sum / count : Point{};
}

int ClosestIndex(const Points& stroke, Point place)
{
    const auto closest = std::ranges::min_element(stroke, {}, [place](Point point) { return Distance(point, place); });
    return stroke.empty() ? -1 : int(closest - stroke.begin());
}

static Points Box(Point middle, Point size)
{
    const Point half = size / 2, other{half._x, -half._y};
    return {middle - half, middle + other, middle + half, middle - other};
}

static Points Bar(Point from, Point to, float width)
{
    const Point along = Direction(to - from), side = Point{-along._y, along._x} * (width / 2);
    return {from + side, from - side, to - side, to + side};
}

static size_t StepOf(ColliderMode mode)
{
    constexpr size_t Steps[] = {1, 1, 8, 4, 2, 1};
    return Steps[size_t(mode)];
}

std::vector<Points> PiecesOf(const Points& stroke, float width, ColliderMode mode)
{
    if (stroke.size() <= StepOf(mode))
        mode = ColliderMode::Box_Low;
    std::vector<Points> pieces;
    for (size_t i = 0; i + 1 < stroke.size(); i += StepOf(mode)) {
        const Point from = stroke[i], to = stroke[std::min(i + StepOf(mode), stroke.size() - 1)];
        const float length = Distance(from, to);
        if (length < 0.001f)
            continue;
        if (mode == ColliderMode::Box_Low)
            pieces.push_back(Box(Lerp(from, to, 0.5f), {length, width}));
        else if (mode == ColliderMode::Box_Medium)
            for (int square = 0; square < int(length / width); ++square)
                pieces.push_back(Box(from + Direction(to - from) * (square * width), {width, width}));
        else
            pieces.push_back(Bar(from, to, width));
    }
    return pieces;
}

Points OutlineOf(const Points& stroke, float width)
{
    Points outline;
    for (size_t i = 1; i < stroke.size(); ++i) {
        const Points bar = Bar(stroke[i - 1], stroke[i], width);
        if (i == 1)
            outline = {bar[0], bar[1]};
        outline.insert(outline.end(), {bar[3], bar[2]});
    }
    return outline;
}

}
