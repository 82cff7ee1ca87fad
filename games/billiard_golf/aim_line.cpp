#include "aim_line.h"
#include "engine/draw/solid.h"
#include "engine/physics/physics.h"

namespace BilliardGolf {

COMPONENT(DottedLineRenderer);
COMPONENT(AimLine);

void DottedLineRenderer::OnCreate()
{
    for (int i = 0; i < dotLength; ++i)
        dots.push_back(&Copy(*dot, &Owner()));
    ClearDots();
}

void DottedLineRenderer::SetPower(float power)
{
    powerLength = float(dotLength) * power;
    if (power == 0)
        ClearDots();
}

void DottedLineRenderer::ClearDots()
{
    positions.clear();
    currentColor = {1, 1, 1, 1};
    Render();
}

void DottedLineRenderer::DrawDottedLine(Point3 start, Point3 end)
{
    const float length = Distance(start, end);
    for (float way = 0; way < length && powerLength > float(positions.size());) {
        way += delta;
        positions.push_back(Towards(start, end, way));
    }
    Render();
}

void DottedLineRenderer::Render()
{
    constexpr float Smallest = 0.5f;
    const float sizeIncrement = (size - Smallest) / float(dotLength);
    for (size_t i = 0; i < dots.size(); ++i) {
        dots[i]->SetShown(i < positions.size());
        if (i >= positions.size())
            continue;
        dots[i]->SetWorldPosition(positions[i]);
        dots[i]->SetScale(i + 1 == positions.size() ? 1.5f * size : Smallest + sizeIncrement * float(i));
        dots[i]->Get<Solid>()->SetColour(currentColor);
    }
}

/// Casts a sphere as large as the ball, so that the line also turns at things that the ball only grazes.
void AimLine::SetDirection(Point3 direction, bool isInactive)
{
    constexpr float Radius = 0.49f, IntoTheOpen = 10;
    Dots().ClearDots();
    if (isInactive)
        Dots().SwitchColor2();
    if (Length(direction) == 0)
        return;
    Point3 from = Owner().WorldPosition();
    for (int count = 0; count < _maxIteration; ++count) {
        const CastHit hit = Physics3::Sphere(from, Radius, direction, maxDistance, {._layers = layerMask});
        const Point3 to = from + direction * (hit ? hit._distance - 0.02f : IntoTheOpen);
        Dots().DrawDottedLine(from, to);
        if (!hit)
            return;
        const Point3 normal = Direction(Point3{hit._normal._x, 0, hit._normal._z});
        direction -= normal * (2 * Dot(direction, normal));
        from = to;
    }
}

}
