#pragma once
#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "games/strokes/stroke_shapes.h"

namespace strokes {

Point FingerInWorld();
Points WayInWorld(); // the places where the finger has been since the last frame

struct Surface {
    void ApplyTo(Collider& collider) const;

    float _friction = 0.4f, _bounciness = 0;
    DESCRIBE_RECORD(Surface, _friction, _bounciness)
};

/// A line that the child draws. Its points are places in the world. Once the line is finished, Harden() makes it solid,
/// and its object can fall.
///
/// The object also needs an engine::Line, to make the stroke visible. Set the Line's `inWorld` to false. Otherwise, the
/// visible line stays where it is when the object falls.
class Stroke final : public Component {
public:
    static Stroke& Begin(const Object& ink, Object& parent, Point at);
    void Add(Point point);
    const Points& GetPoints() const { return _points; }

    // Makes the stroke solid: from now on, it falls and collides.
    Body& Harden(float mass, ColliderMode mode, Surface surface);

private:
    Points _points;
    DESCRIBE(Stroke, Component)
};

}
