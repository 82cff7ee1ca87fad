#pragma once
#include "engine/scene/space.h"

namespace engine {

struct Ray;
struct MeshBody;

/// The surface of a solid. A small counted handle: copies share it. Triangles are seen from the side on which their
/// corners run clockwise.
class Mesh {
public:
    struct Corner {
        Point3 _at;
        Point3 _normal;
        Point _part; // place in the picture, in fractions from its lower left corner
        Colour _colour{};
    };
    using Corners = std::vector<Corner>;
    using Triangles = std::vector<uint32_t>; // three corners each

    Mesh() = default;
    Mesh(Corners corners, Triangles triangles);
    void Change(Corners corners, Triangles triangles);                     // for all copies of the handle
    static void FindNormals(Corners& corners, const Triangles& triangles); // smooth, from the triangles around

    // Simple forms. Each is made only once for the same measures. `round` is the radius of the edges.
    static Mesh Box(Point3 size, float round = 0);
    static Mesh Ball(float radius);
    static Mesh Cylinder(float radius, float height, float round = 0); // upright, like the next two
    static Mesh Cone(float radius, float height);
    static Mesh Capsule(float radius, float height);
    static Mesh Ring(float radius, float thickness); // lies flat
    static Mesh Wedge(Point3 size);                  // a ramp that rises away from the viewer
    static Mesh Sheet(Point size);                   // faces the viewer, stands upright

    /// Joins all pieces into one mesh, so that a wall of a thousand stones takes one draw call.
    struct Piece;
    static Mesh Joined(const std::vector<Piece>& pieces);

    explicit operator bool() const { return _body; }
    bool operator==(const Mesh& other) const { return _body == other._body; }
    const Corners& GetCorners() const;
    const Triangles& GetTriangles() const;

    struct Hit {
        float _distance;
        Point _part; // place in the picture, as in Corner
        Point3 _normal;
        uint32_t _triangle;
    };
    bool HitBy(const Ray& ray, bool bothSides, Hit& hit) const;

    Mesh(const Mesh& other);
    Mesh(Mesh&& other) noexcept : _body(other._body) { other._body = nullptr; }
    Mesh& operator=(Mesh other) noexcept;
    ~Mesh();
    MeshBody* Body() const { return _body; } // for the renderer

private:
    MeshBody* _body = nullptr;
};

struct Mesh::Piece {
    Mesh _mesh;
    Matrix _place;
    Colour _colour{};
};

}
