#pragma once
#include "engine/physics/collider.h"
#include <vector>

namespace engine {

// Flat (2D) colliders. `at` is the middle, in the object's coordinates. All are scaled, turned and mirrored with it.

class FlatCollider : public Collider {
public:
    Point At() const { return _at; }
    void SetAt(Point at);
    float Area() const; // in the world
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

/// Without a size it is as large as its object's rectangle or picture.
class BoxCollider final : public FlatCollider {
public:
    Point Size() const;
    void SetSize(Point size);

private:
    void Shape(Pieces& pieces) const override;
    Rectangle Natural() const;
    Point _size;
    float _angle = 0;
    float _edge = 0; // makes the box larger by this radius, with round corners
    DESCRIBE(BoxCollider, FlatCollider, _size, _angle, _edge)
};

/// A bar with round ends along the longer side.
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

/// A line through its points, solid from both sides. Good for ground. Use boxes for things that move: thin lines don't
/// collide with each other, nor push back what has got past them.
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

/// A filled outline of any form that doesn't cross itself. Without points it follows the opaque parts of its object's
/// picture.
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
