#include "hill.h"
#include "engine/scene/ornaments.h"
#include "engine/scene/space.h"
#include "engine/scene/time.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

COMPONENT(Hill);

void Hill::OnFrame()
{
    if (_speed == 0 || _waves == 0 || Time::Frame() == 0)
        return;
    _waited += Time::Frame();
    if (!Ornaments::GoOn())
        return;
    _moved = std::fmod(_moved + _speed * std::exchange(_waited, 0), 1.0f);
    Redraw();
}

/// A smooth curve through all heights, level at both ends.
static float HeightAt(const std::vector<float>& heights, float x)
{
    const int last = int(heights.size()) - 1;
    const float at = x * last;
    const int i = std::clamp(int(at), 0, std::max(last - 1, 0));
    const auto height = [&](int k) { return heights[std::clamp(k, 0, last)]; };
    const float t = at - i, a = height(i), b = height(i + 1);
    const float before = (b - height(i - 1)) / 2, after = (height(i + 2) - a) / 2, u = 1 - t;
    return a * u * u * (1 + 2 * t) + b * t * t * (1 + 2 * u) + t * u * (before * u - after * t);
}

void Hill::Draw(Painter& painter)
{
    const Rectangle area = Owner().LocalRect();
    constexpr int Steps = 64;
    Point line[Steps + 1];
    for (int i = 0; i <= Steps; ++i) {
        const float x = float(i) / Steps;
        const float wave = 1 - _depth / 2 + _depth / 2 * std::sin((x * _waves - _moved) * 6.2831853f);
        const float height = _waves ? wave : _heights.empty() ? 1 : HeightAt(_heights, x);
        line[i] = {area._x + x * area._width, area._y + height * area._height};
    }
    painter.Hill(line, Steps + 1, area._y, _colour, _lower._r < 0 ? _colour : _lower);
}

}
