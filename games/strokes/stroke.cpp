#include "games/strokes/stroke.h"
#include "engine/draw/camera.h"
#include "engine/draw/line.h"
#include "engine/physics/flat/colliders.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"

namespace strokes {

COMPONENT(Stroke);

Point FingerInWorld() { return Camera::Main()->ToWorld(Input::Pointer()._position).Flat(); }

Points WayInWorld()
{
    Points way;
    for (const Point at : FingerWay())
        way.push_back(Camera::Main()->ToWorld(at).Flat());
    return way;
}

void Surface::ApplyTo(Collider& collider) const
{
    collider.SetFriction(_friction);
    collider.SetBounce(_bounciness);
}

Stroke& Stroke::Begin(const Object& ink, Object& parent, Point at)
{
    Stroke& stroke = *Copy(ink, &parent).Get<Stroke>();
    stroke.Owner().SetWorldPosition({});
    stroke.Show();
    stroke.Add(at);
    return stroke;
}

void Stroke::Add(Point point)
{
    _points.push_back(point);
    Get<Line>()->Add(point);
}

Body& Stroke::Harden(float mass, ColliderMode mode, Surface surface)
{
    Body& body = Owner().Add<Body>();
    body.SetMass(mass);
    for (Points& piece : PiecesOf(_points, Get<Line>()->StartWidth(), mode)) {
        PolygonCollider& collider = Owner().Add<PolygonCollider>();
        collider.SetPoints(std::move(piece));
        surface.ApplyTo(collider);
    }
    return body;
}

}
