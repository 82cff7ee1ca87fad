#include "trail.h"
#include "engine/scene/time.h"
#include <algorithm>

namespace engine {

COMPONENT(Trail);

void Trail::Clear()
{
    _crumbs.clear();
    Redraw();
}

void Trail::OnLateFrame()
{
    const float passed = Owner().UsesRealTime() ? Time::UnscaledFrame() : Time::Frame();
    const Point3 here = Owner().WorldPosition();
    const bool isStill = _crumbs.size() == 1 && _crumbs[0]._at == here;
    if (isStill || passed == 0)
        return;
    for (Crumb& crumb : _crumbs)
        crumb._age += passed;
    std::erase_if(_crumbs, [this](const Crumb& crumb) { return crumb._age > _seconds; });
    // The last point moves along with the object until it is a step away from the one before.
    const size_t count = _crumbs.size();
    if (count > 1 && Distance(_crumbs[count - 2]._at, here) < _step)
        _crumbs.back() = {here, 0};
    else
        _crumbs.push_back({here, 0});
    Redraw();
}

void Trail::Draw(Painter& painter)
{
    if (_crumbs.size() < 2)
        return;
    std::vector<Painter::Stop> stops;
    for (const Crumb& crumb : _crumbs) {
        const float part = Clamp(crumb._age / _seconds, 0, 1);
        stops.push_back({crumb._at, Lerp(_width, _endWidth, part), Lerp(_colour, _endColour, part)});
    }
    painter.Line(stops.data(), stops.size());
}

}
