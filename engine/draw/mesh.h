#pragma once
#include "engine/scene/space.h"

namespace engine {

struct Ray;
struct MeshBody;

/// The surface of a solid, made of triangles. Copies of a Mesh share the same surface, so copying is quick. A triangle
/// can only be seen from the side on which its corners run clockwise.
class Mesh {
public:
    struct Corner {
        Point3 _at;
        Point3 _normal;
        Point _part; // the point of the solid's picture that is shown here: (0, 0) is lower left, (1, 1) upper right
        Colour _colour{};
    };
    using Corners = std::vector<Corner>;
    using Triangles = std::vector<uint32_t>; // three numbers for each triangle: the indices of its corners

    Mesh() = default;
    Mesh(Corners corners, Triangles triangles);
    void Change(Corners corners, Triangles triangles); // also changes all copies of this Mesh
    /// Sets the normals of all corners so that the surface looks smooth.
    static void FindNormals(Corners& corners, const Triangles& triangles);

    // Simple forms. Solids of the same form and size share one mesh, so that the graphics card can draw them all in one
    // call. `round` is the radius of rounded edges.
    static Mesh Box(Point3 size, float round = 0);
    static Mesh Ball(float radius);
    static Mesh Cylinder(float radius, float height, float round = 0); // stands upright
    static Mesh Cone(float radius, float height);                      // stands upright
    static Mesh Capsule(float radius, float height);                   // stands upright
    static Mesh Ring(float radius, float thickness);                   // lies flat
    static Mesh Wedge(Point3 size);                                    // a ramp that rises away from the viewer
    static Mesh Sheet(Point size);                                     // a flat rectangle that faces the viewer

    struct Piece;
    /// Joins all pieces into one mesh, so that the graphics card can draw a wall of a thousand stones in one call.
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
