#include "engine/ui/looks/keep_aspect.h"
#include "engine/draw/graphic.h"
#include "engine/scene/frame.h"
#include "engine/scene/screen.h"
#include <algorithm>

namespace engine {

COMPONENT(KeepAspect);

static void FitAll()
{
    for (KeepAspect& each : All<KeepAspect>())
        if (each.IsOn())
            each.Fit();
}
// FitAll() runs before and after rows and columns are laid out: an object with KeepAspect may contain rows and columns,
// and may also lie in one.
static FramePart beforeGroups{Phase::Layout, -50, &FitAll}, afterGroups{Phase::Layout, 50, &FitAll};

float KeepAspect::Ratio() const
{
    const Graphic* graphic = _ratio > 0 ? nullptr : Get<Graphic>();
    const Point natural = graphic ? graphic->NaturalSize() : Point{};
    return natural._y > 0 ? natural._x / natural._y : _ratio;
}

void KeepAspect::Fit()
{
    const float ratio = Ratio();
    if (ratio <= 0)
        return; // its picture hasn't come yet
    const Object* parent = Owner().Parent();
    const Point room = parent && parent->HasRect() ? parent->Size() : Screen::Size(), now = Owner().Size();
    float height = now._y;
    switch (_rule) {
    case AspectRule::Inside: height = std::min(room._y, room._x / ratio); break;
    case AspectRule::Cover: height = std::max(room._y, room._x / ratio); break;
    case AspectRule::HeightFollows: height = now._x / ratio; break;
    case AspectRule::WidthFollows: break;
    }
    if (const Point wanted{height * ratio, height}; Distance(wanted, now) > 0.01f)
        Owner().SetSize(wanted);
}

}
