#include "flat.h"

namespace engine {

// Mass and moment of inertia of the solver's forms.

static PieceMass MassOf(const b2PolygonShape& shape)
{
    PieceMass mass;
    const b2Vec2 first = shape.m_vertices[0]; // subtracted from the other corners: sums of small numbers are more exact
    b2Vec2 middle(0, 0);
    float inertia = 0;
    for (int i = 1; i + 1 < shape.m_count; ++i) {
        const b2Vec2 a = shape.m_vertices[i] - first, b = shape.m_vertices[i + 1] - first;
        const float area = b2Cross(a, b) / 2;
        mass._area += area;
        middle += area / 3 * (a + b);
        inertia += area / 6 * (b2Dot(a, a) + b2Dot(a, b) + b2Dot(b, b));
    }
    if (mass._area <= 0)
        return {};
    middle *= 1 / mass._area;
    mass._middle = {middle.x + first.x, middle.y + first.y};
    mass._inertia = std::max(0.0f, inertia - mass._area * b2Dot(middle, middle));
    return mass;
}

PieceMass MassOf(const b2Shape& shape)
{
    if (shape.GetType() == b2Shape::e_polygon)
        return MassOf(static_cast<const b2PolygonShape&>(shape));
    if (shape.GetType() != b2Shape::e_circle)
        return {};
    const auto& circle = static_cast<const b2CircleShape&>(shape);
    const float square = circle.m_radius * circle.m_radius, area = b2_pi * square;
    return {area, {circle.m_p.x, circle.m_p.y}, area * square / 2};
}

void PieceMass::Add(const PieceMass& other)
{
    const float area = _area + other._area;
    if (area <= 0)
        return;
    const Point way = other._middle - _middle;
    _inertia += other._inertia + Dot(way, way) * _area * other._area / area;
    _middle += way * (other._area / area);
    _area = area;
}

}
