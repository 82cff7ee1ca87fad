#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace shooting_gallery {

/// A target, such as a duck, that glides forwards behind a row of cardboard waves. Its child object "Face" carries the
/// target's picture. ShowTarget() raises this object above the waves.
class SGTTarget final : public Component {
public:
    void ShowTarget(float duration); // raises the target if it is down, and lowers it after this many seconds
    bool HitTarget(Point screen);    // shoots at this place on the screen; returns false if the shot misses the target
    void Glide(float distance, float edge);

    bool IsUp() const { return _state == State::Up; }
    const Object& Face() const { return *_face; }

private:
    enum class State : uint8_t { Down, Moving, Up };
    Routine StayUp(float duration);
    Routine Play(Name clip, State then);

    State _state = State::Down;
    Needed<Object> _face;
    Clip soundHit;
    float height = 20, speed = 0.02f; // how high and how fast the target bobs on its way

    DESCRIBE(SGTTarget, Component, _face, soundHit, height, speed)
};

}
