#include "colliders3.h"
#include "deep.h"
#include "engine/draw/mesh.h"
#include "engine/draw/solid.h"
#include <cmath>

namespace engine {

// Forms of the deep colliders.

COMPONENT(SphereCollider);
COMPONENT(BoxCollider3);
COMPONENT(CapsuleCollider3);
COMPONENT(MeshCollider);

void DeepCollider::SetAt(Point3 at)
{
    _at = at;
    Reshape();
}
void DeepCollider::SetRolling(float rolling)
{
    _rolling = rolling;
    Renew();
}
void SphereCollider::SetRadius(float radius)
{
    _radius = radius;
    Reshape();
}
void BoxCollider3::SetSize(Point3 size)
{
    _size = size;
    Reshape();
}
void CapsuleCollider3::SetSize(float radius, float height)
{
    _radius = radius;
    _height = height;
    Reshape();
}
void MeshCollider::SetMesh(std::vector<Point3> points, std::vector<int> corners)
{
    _points = std::move(points);
    _corners = std::move(corners);
    Reshape();
}

static void Take(const Mesh& mesh, std::vector<Point3>& points, std::vector<int>& corners)
{
    points.clear();
    for (const Mesh::Corner& corner : mesh.GetCorners())
        points.push_back(corner._at);
    corners.assign(mesh.GetTriangles().begin(), mesh.GetTriangles().end());
}
void MeshCollider::SetMesh(const Mesh& mesh)
{
    Take(mesh, _points, _corners);
    Reshape();
}
void MeshCollider::SetFilled(bool filled)
{
    _filled = filled;
    Reshape();
}

void SphereCollider::Shape(Pieces3& pieces) const { pieces = {Pieces3::Form::Sphere, _at, {std::fabs(_radius), 0, 0}}; }
void BoxCollider3::Shape(Pieces3& pieces) const
{
    pieces = {Pieces3::Form::Box, _at, {std::fabs(_size._x), std::fabs(_size._y), std::fabs(_size._z)}};
}
void CapsuleCollider3::Shape(Pieces3& pieces) const
{
    pieces = {Pieces3::Form::Capsule, _at, {std::fabs(_radius), std::fabs(_height), 0}, _along};
}
void MeshCollider::Shape(Pieces3& pieces) const
{
    if (const Solid* solid = _points.empty() ? Get<Solid>() : nullptr)
        if (const Mesh mesh = solid->GetMesh())
            Take(mesh, _points, _corners);
    const int count = int(_points.size());
    for (const int corner : _corners)
        if (corner < 0 || corner >= count)
            return LogError("a collider's mesh names a point that it doesn't have");
    const Body3* body = Owner().GetAbove<Body3>();
    const bool isFilled = _filled || (body && body->IsDynamic()); // forces can only move filled forms
    if (count >= (isFilled ? 4 : 3) && (isFilled || _corners.size() >= 3))
        pieces = {
            isFilled ? Pieces3::Form::Hull : Pieces3::Form::Surface, _at, {}, CapsuleAxis::Y, &_points, &_corners};
}

}
