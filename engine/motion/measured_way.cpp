#include "measured_way.h"
#include <algorithm>

namespace engine {

/// Many short pieces along a curve through all places.
static std::vector<Point3> Smoothed(const std::vector<Point3>& places)
{
    constexpr int Steps = 24;
    const int last = int(places.size()) - 1;
    const auto place = [&](int n) { return places[std::clamp(n, 0, last)]; };
    std::vector<Point3> corners;
    for (int i = 0; i < last; ++i) {
        const Point3 a = place(i - 1), b = place(i), c = place(i + 1), d = place(i + 2);
        for (int step = 0; step < Steps; ++step) {
            const float t = float(step) / Steps;
            corners.push_back(b + t * ((c - a) + t * ((2 * a - 5 * b + 4 * c - d) + t * (3 * (b - c) + d - a))) / 2);
        }
    }
    corners.push_back(places.back());
    return corners;
}

MeasuredWay::MeasuredWay(std::vector<Point3> places, Pieces pieces)
{
    places.erase(std::unique(places.begin(), places.end()), places.end());
    _corners = pieces == Pieces::Smooth && places.size() > 2 ? Smoothed(places) : std::move(places);
    for (size_t i = 0; i < _corners.size(); ++i)
        _reached.push_back(i ? _reached.back() + Distance(_corners[i - 1], _corners[i]) : 0);
}

Point3 MeasuredWay::At(float part) const
{
    if (_corners.empty())
        return {};
    const float gone = std::max(part, 0.0f) * Length();
    const size_t next = std::upper_bound(_reached.begin(), _reached.end(), gone) - _reached.begin();
    if (next == _corners.size())
        return _corners.back();
    return Lerp(_corners[next - 1], _corners[next],
                (gone - _reached[next - 1]) / (_reached[next] - _reached[next - 1]));
}

}
