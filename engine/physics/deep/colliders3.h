#pragma once
#include "engine/physics/collider.h"
#include <vector>

namespace engine {

class Mesh;

// Deep (3D) colliders. `at` is the middle of a collider, in the coordinates of its object. Colliders are scaled and
// turned with the object.

class DeepCollider : public Collider {
public:
    Point3 At() const { return _at; }
    void SetAt(Point3 at);
    float Rolling() const { return _rolling; }
    void SetRolling(float rolling);
    bool IsFlat() const final { return false; }

protected:
    Point3 _at;
    /// How much the collider slows down things that roll on it. 0 doesn't slow them. Choose a value that suits the size
    /// of the balls: for billiard cloth, use 3 % of a ball's radius.
    float _rolling = 0;
    DESCRIBE(DeepCollider, Collider, _at, _rolling)
};

class SphereCollider final : public DeepCollider {
public:
    float Radius() const { return _radius; }
    void SetRadius(float radius);

private:
    void Shape(Pieces3& pieces) const override;
    float _radius = 0.5f;
    DESCRIBE(SphereCollider, DeepCollider, _radius)
};

class BoxCollider3 final : public DeepCollider {
public:
    Point3 Size() const { return _size; }
    void SetSize(Point3 size);

private:
    void Shape(Pieces3& pieces) const override;
    Point3 _size{1, 1, 1};
    DESCRIBE(BoxCollider3, DeepCollider, _size)
};

enum class CapsuleAxis { X, Y, Z };
DESCRIBE_ENUM(CapsuleAxis, X, Y, Z)

/// A bar with round ends, which are part of its height.
class CapsuleCollider3 final : public DeepCollider {
public:
    void SetSize(float radius, float height);

private:
    void Shape(Pieces3& pieces) const override;
    float _radius = 0.5f;
    float _height = 2;
    CapsuleAxis _along = CapsuleAxis::Y;
    DESCRIBE(CapsuleCollider3, DeepCollider, _radius, _height, _along)
};

/// A surface of any form, made of triangles. If no points are set, the collider takes the surface of the Solid
/// (engine/draw/solid.h) on the same object. A filled collider is the convex hull around the points of the surface. The
/// colliders of dynamic bodies are always filled.
class MeshCollider final : public DeepCollider {
public:
    void SetMesh(std::vector<Point3> points, std::vector<int> corners); // three corners for each triangle
    void SetMesh(const Mesh& mesh);
    void SetFilled(bool filled);

private:
    void Shape(Pieces3& pieces) const override;
    mutable std::vector<Point3> _points;
    mutable std::vector<int> _corners;
    bool _filled = false;
    DESCRIBE(MeshCollider, DeepCollider, _points, _corners, _filled)
};

}
