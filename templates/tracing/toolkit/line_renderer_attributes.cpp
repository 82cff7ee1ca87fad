#include "templates/tracing/toolkit/line_renderer_attributes.h"
#include "core/extensions/collections.h"
#include "engine/draw/line.h"
#include "templates/tracing/toolkit/smooth_curve.h"
#include "templates/tracing/toolkit/tracing_area.h"

namespace tracing {

COMPONENT(LineRendererAttributes);

constexpr float LeastStep = 15.36f; // a hundredth of the screen's height

Line& LineRendererAttributes::Ink() const { return *Get<Line>(); }
Point3 LineRendererAttributes::OwnPlace(Point screen) const { return Deep(Flat(Owner().ToLocal(Deep(screen)))); }
const std::vector<Point3>& LineRendererAttributes::Points() const { return Ink().Points(); }

void LineRendererAttributes::Extend(Point screen) { Ink().Extend(OwnPlace(screen), LeastStep); }
void LineRendererAttributes::Add(Point screen) { Ink().Add(OwnPlace(screen)); }
void LineRendererAttributes::MoveEnd(Point screen) { Ink().SetPoint(Ink().Count() - 1, OwnPlace(screen)); }
void LineRendererAttributes::Shorten(int points) { Ink().SetPoints({Points().begin(), Points().begin() + points}); }

void LineRendererAttributes::Smooth()
{
    constexpr float FinestSeen = 8;
    // Control points for each drawn point. With only one, the curve would flatten a letter's small teeth.
    constexpr int Finer = 10;
    std::vector<Point3> controls{Points().front()};
    for (size_t i = 1; i < Points().size(); ++i)
        for (int step = 1; step <= Finer; ++step)
            controls.push_back(Lerp(Points()[i - 1], Points()[i], float(step) / Finer));
    const std::vector<Point3> curve = SmoothCurve::MakeSmoothCurve(controls, 1);
    Ink().Clear();
    for (const Point3& point : curve)
        Ink().Extend(point, &point == &curve.back() ? 0.01f : FinestSeen);
}

void LineRendererAttributes::SetRandomColor() { SetFixedColor(Random::Whole(0, int(colors.size()))); }

void LineRendererAttributes::SetFixedColor(int index)
{
    if (!colors.empty())
        SetFixedColor(InTurn(colors, index));
}

void LineRendererAttributes::SetFixedColor(Colour colour) { Ink().SetColour(colour); }
Colour LineRendererAttributes::Color() const { return Ink().StartColour(); }
void LineRendererAttributes::SetWidth(float width) { Ink().SetWidth(width); }

}
