#pragma once
#include "engine/physics/collider.h"
#include <vector>

namespace engine {

// Flat (2D) colliders. `at` is the middle of a collider, in the coordinates of its object. Colliders are scaled, turned
// and mirrored with the object.

class FlatCollider : public Collider {
public:
    Point At() const { return _at; }
    void SetAt(Point at);
    float Area() const; // in square units of the world
    bool IsFlat() const final { return true; }

protected:
    Point _at;
    DESCRIBE(FlatCollider, Collider, _at)
};

class CircleCollider final : public FlatCollider {
public:
    float Radius() const { return _radius; }
    void SetRadius(float radius);

private:
    void Shape(Pieces& pieces) const override;
    float _radius = 0.5f;
    DESCRIBE(CircleCollider, FlatCollider, _radius)
};

/// A rectangle. Unless you give it a size, it is as large as its object's rectangle or picture.
class BoxCollider final : public FlatCollider {
public:
    Point Size() const;
    void SetSize(Point size);

private:
    void Shape(Pieces& pieces) const override;
    Rectangle Natural() const;
    Point _size;
    float _angle = 0;
    float _edge = 0; // widens the box by this radius on all sides, with round corners
    DESCRIBE(BoxCollider, FlatCollider, _size, _angle, _edge)
};

/// A bar with two round ends. The larger number in its size is the length of the bar, round ends included.
class CapsuleCollider final : public FlatCollider {
public:
    Point Size() const { return _size; }
    void SetSize(Point size);

private:
    void Shape(Pieces& pieces) const override;
    Point _size{1, 2};
    float _angle = 0;
    DESCRIBE(CapsuleCollider, FlatCollider, _size, _angle)
};

/// A line through some points. It stops things that come from either side. Use it for the ground, and not for things
/// that move: lines without thickness don't collide with each other. If a thing does get through such a line, the line
/// doesn't push it back.
class EdgeCollider final : public FlatCollider {
public:
    const std::vector<Point>& Points() const { return _points; }
    void SetPoints(std::vector<Point> points);

private:
    void Shape(Pieces& pieces) const override;
    std::vector<Point> _points;
    float _edge = 0; // half its thickness
    DESCRIBE(EdgeCollider, FlatCollider, _points, _edge)
};

/// An area of any form, given by its outline, which must not cross itself. Without points, it has the form of the
/// opaque parts of its object's picture.
class PolygonCollider final : public FlatCollider {
public:
    const std::vector<Point>& Points() const { return _points; }
    void SetPoints(std::vector<Point> points);

private:
    void Shape(Pieces& pieces) const override;
    std::vector<Point> _points;
    DESCRIBE(PolygonCollider, FlatCollider, _points)
};

}
