#include "games/fisherman/water.h"
#include "engine/draw/line.h"
#include "engine/draw/polygon.h"
#include "engine/physics/body.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace fisherman {

COMPONENT(Water);
COMPONENT(WaterDetector);

void Water::OnStart()
{
    const int edges = int(std::nearbyint(_waterWidth)) * _resolution;
    const float step = _waterWidth / float(edges);
    for (int i = 0; i <= edges; ++i)
        _nodes.push_back({_waterLeft + step * float(i), _waterTop});
    for (int i = 0; i < edges; ++i)
        CopyTo(*_detector, &Owner(), {_nodes[size_t(i)]._x + step / 2, _waterTop - 0.25f, 0}).SetScale({step, 1, 1});
    Reshape();
}

void Water::OnPhysicsStep()
{
    for (Node& node : _nodes) {
        const float acceleration = -_springconstant * (node._y - _waterTop) - node._velocity * _damping;
        node._y += node._velocity;
        node._velocity += acceleration;
    }
    for (int pass = 0; pass < 8; ++pass)
        Spread();
    Reshape();
}

void Water::Spread()
{
    float before = _nodes.at(0)._y; // as it was at the start of this pass
    for (size_t i = 1; i < _nodes.size(); ++i) {
        Node &left = _nodes[i - 1], &right = _nodes[i];
        const float delta = _spread * (right._y - std::exchange(before, right._y));
        left._velocity += delta;
        left._y += delta;
        right._velocity -= delta;
        right._y -= delta;
    }
}

void Water::Reshape()
{
    std::vector<Point> outline{{_waterLeft + _waterWidth, _waterBottom}, {_waterLeft, _waterBottom}};
    std::vector<Point3> surface;
    for (const Node& node : _nodes) {
        outline.push_back({node._x, node._y});
        surface.push_back({node._x, node._y, 0});
    }
    Get<Polygon>()->SetPoints(std::move(outline));
    Get<Line>()->SetPoints(std::move(surface));
}

void Water::Splash(float xpos, float velocity)
{
    const float part = (xpos - _waterLeft) / _waterWidth;
    if (part >= 0 && part <= 1)
        _nodes[size_t(std::nearbyint(part * float(_nodes.size() - 1)))]._velocity += velocity;
}

float Water::Swell() const
{
    float most = 0;
    for (const Node& node : _nodes)
        most = std::max(most, std::abs(node._y - _waterTop));
    return most;
}

void WaterDetector::HearTriggerEnter(const Contact& contact)
{
    // Only objects with a Body make a splash. The area around the bait has no Body, so it makes none.
    if (const Body* body = contact._object ? contact._object->Get<Body>() : nullptr)
        BeginSplash(body->Velocity()._y * body->Mass() / 40);
}

}
