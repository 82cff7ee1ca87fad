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

/// A line that the child draws. Its object also needs an engine::Line, which shows the stroke; set its `inWorld` to
/// false. The object stays at the world's origin until Harden is called.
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
