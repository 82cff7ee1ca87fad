#include "engine/draw/camera.h"
#include "mesh_body.h"
#include "solid_list.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include <cmath>

namespace engine {

uint32_t MeshBody::_nowContext = 0;

Mesh::Mesh(Corners corners, Triangles triangles) : _body(new MeshBody)
{
    Change(std::move(corners), std::move(triangles));
}
Mesh::Mesh(const Mesh& other) : _body(other._body)
{
    if (_body)
        ++_body->_uses;
}
Mesh& Mesh::operator=(Mesh other) noexcept
{
    std::swap(_body, other._body);
    return *this;
}
Mesh::~Mesh()
{
    if (!_body || --_body->_uses)
        return;
    _body->FreeCard();
    delete _body;
}

void MeshBody::FreeCard()
{
    if (!_array || _context != _nowContext)
        return;
    glDeleteVertexArrays(1, &_array);
    glDeleteBuffers(1, &_buffer);
    glDeleteBuffers(1, &_indices);
}

void MeshBody::Measure()
{
    Point3 low{1e30f, 1e30f, 1e30f}, high{-1e30f, -1e30f, -1e30f};
    for (const Mesh::Corner& corner : _corners) {
        const Point3 at = corner._at;
        low = {std::min(low._x, at._x), std::min(low._y, at._y), std::min(low._z, at._z)};
        high = {std::max(high._x, at._x), std::max(high._y, at._y), std::max(high._z, at._z)};
    }
    _middle = _corners.empty() ? Point3{} : (low + high) / 2;
    _half = _corners.empty() ? Point3{} : (high - low) / 2;
    _reach = 0;
    for (const Mesh::Corner& corner : _corners)
        _reach = std::max(_reach, Distance(corner._at, _middle));
}

void Mesh::Change(Corners corners, Triangles triangles)
{
    if (!_body)
        _body = new MeshBody;
    const uint32_t count = corners.size();
    // An index beyond the corners would make the graphics card read anywhere.
    if (triangles.size() % 3 || std::any_of(triangles.begin(), triangles.end(), [=](uint32_t i) { return i >= count; }))
        triangles.clear();
    _body->_corners = std::move(corners);
    _body->_triangles = std::move(triangles);
    _body->_changed = true;
    _body->Measure();
    ++SolidList::_changes;
}

const Mesh::Corners& Mesh::GetCorners() const
{
    static const Corners none;
    return _body ? _body->_corners : none;
}
const Mesh::Triangles& Mesh::GetTriangles() const
{
    static const Triangles none;
    return _body ? _body->_triangles : none;
}

void Mesh::FindNormals(Corners& corners, const Triangles& triangles)
{
    for (Corner& corner : corners)
        corner._normal = {};
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
        Corner &a = corners[triangles[i]], &b = corners[triangles[i + 1]], &c = corners[triangles[i + 2]];
        const Point3 normal = Cross(b._at - a._at, c._at - a._at); // larger triangles count more
        a._normal += normal;
        b._normal += normal;
        c._normal += normal;
    }
    for (Corner& corner : corners)
        corner._normal = Direction(corner._normal);
}

Mesh Mesh::Joined(const std::vector<Piece>& pieces)
{
    Corners corners;
    Triangles triangles;
    for (const Piece& piece : pieces) {
        const uint32_t first = corners.size();
        const Matrix& place = piece._place;
        const bool mirrored = Dot(Cross(place._x, place._y), place._z) < 0;
        // The axes of the matrix that turns normals: the cofactors of `place`. With `place` itself, normals would be
        // wrong if its scale is uneven.
        const Point3 x = Cross(place._y, place._z), y = Cross(place._z, place._x), z = Cross(place._x, place._y);
        for (Corner corner : piece._mesh.GetCorners()) {
            const Point3 n = corner._normal;
            corner._at = place * corner._at;
            corner._normal = Direction(x * n._x + y * n._y + z * n._z) * (mirrored ? -1.0f : 1.0f);
            const Colour &a = corner._colour, &b = piece._colour;
            corner._colour = {a._r * b._r, a._g * b._g, a._b * b._b, a._a * b._a};
            corners.push_back(corner);
        }
        const Triangles& own = piece._mesh.GetTriangles();
        for (size_t i = 0; i < own.size(); i += 3) {
            triangles.push_back(first + own[i]);
            triangles.push_back(first + own[i + (mirrored ? 2 : 1)]);
            triangles.push_back(first + own[i + (mirrored ? 1 : 2)]);
        }
    }
    return Mesh(std::move(corners), std::move(triangles));
}

bool Mesh::HitBy(const Ray& ray, bool bothSides, Hit& hit) const
{
    const Corners& corners = GetCorners();
    const Triangles& triangles = GetTriangles();
    bool found = false;
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
        const Corner &a = corners[triangles[i]], &b = corners[triangles[i + 1]], &c = corners[triangles[i + 2]];
        const Point3 ab = b._at - a._at, ac = c._at - a._at, across = Cross(ray._direction, ac);
        const float facing = Dot(ab, across); // 0: the ray is parallel to the triangle; negative: it comes from behind
        if (std::abs(facing) < 1e-12f || (!bothSides && Dot(Cross(ab, ac), ray._direction) > 0))
            continue;
        const Point3 from = ray._from - a._at, up = Cross(from, ab);
        const float u = Dot(from, across) / facing, v = Dot(ray._direction, up) / facing;
        const float distance = Dot(ac, up) / facing;
        if (u < 0 || v < 0 || u + v > 1 || distance < 0 || (found && distance >= hit._distance))
            continue;
        found = true;
        hit = {distance, a._part * (1 - u - v) + b._part * u + c._part * v, Direction(Cross(ab, ac)), uint32_t(i / 3)};
    }
    return found;
}

}
