#pragma once
#include "engine/draw/graphic.h"
#include "engine/scene/space.h"

namespace engine {

/// A range from which random values are taken.
struct Span {
    float _from = 0, _to = 0;
    DESCRIBE_RECORD(Span, _from, _to)
};
struct ColourKey {
    float _at = 0; // when in the particle's life: 0 is its start, 1 its end; larger values count as 1
    Colour _colour;
    DESCRIBE_RECORD(ColourKey, _at, _colour)
};

enum class ParticleShape : uint8_t { Ball, SoftBall, Square, Picture };
DESCRIBE_ENUM(ParticleShape, Ball, SoftBall, Square, Picture)

/// Sparkles, confetti, bubbles, smoke: many small particles that fly off and fade. Lengths are in the object's own
/// units.
class Particles final : public Graphic {
public:
    Particles() { _takesTouches = false; }
    void Draw(Painter& painter) override;
    bool IsInWorld() const override { return _inWorld; }

    // These four functions also act on the Particles of all objects below this one.
    void Play();  // begins to send out particles, or goes on after Pause()
    void Stop();  // sends out no more particles; those that are flying go on to their end
    void Clear(); // like Stop(), but also removes the particles that are flying
    void Pause();

    bool IsPlaying() const { return _isPlaying || !_flying.empty(); } // true until the last particle is gone
    void Emit(int count);                                             // sends out particles now, where the object is
    void SetRate(float rate) { _rate = rate; }
    void SetColour(Colour colour); // gives all new particles this colour, in place of _colours

    ParticleShape _shape = ParticleShape::Ball;
    std::vector<Picture> _pictures; // each particle gets a random one
    bool _plays = true;             // starts as soon as its object is shown
    bool _loops = false;
    float _seconds = 1;   // length of one round of sending out particles
    float _rate = 0;      // particles a second
    int _burst = 0;       // particles sent out at once at the start of each round
    int _most = 500;      // how many particles can fly at the same time
    bool _ends = false;   // true: destroys its object after the last particle
    bool _inWorld = true; // true: particles that are flying don't follow the object

    Span _life{1, 1}; // seconds
    Span _speed{1, 2};
    /// Particles fly in random directions around `_direction`: 0 is right, 90 up. `_spread` is the angle between the
    /// outermost directions. Both are in degrees.
    float _direction = 90, _spread = 360;
    bool _cone = false; // true: particles also spread in depth, for three-dimensional scenes
    float _radius = 0;  // of the disc in which they start
    Point _area;        // size of the rectangle in which they start
    float _depth = 0;   // if not 0, particles start in a box: the rectangle with this depth
    Span _size{0.1f, 0.2f};
    Span _angle, _spin; // degrees, and degrees a second
    float _gravity = 0; // how much faster they fall each second, in units a second; always downwards in the world
    float _drag = 0;    // part of the speed lost in a second
    std::vector<Colour> _colours;   // each particle gets a random one
    std::vector<ColourKey> _fading; // multiplied with the particle's colour; none: they fade out at the end
    Curve _growing;                 // each particle's size is multiplied by this over its life; none: the size stays

private:
    struct Particle {
        Point3 _at;
        Point3 _speed;
        Colour _colour;
        float _age, _life, _size, _angle, _spin;
        uint32_t _picture;
    };
    void OnEnable() override;
    void OnFrame() override;
    Point3 DrawWay() const;
    void Send(float passed);
    Colour FadingAt(float part) const;
    template <class F>
    void WithAllBelow(F&& act);

    std::vector<Particle> _flying;
    /// `_time` is the number of seconds since the round began. `_due` grows by `_rate` every second. When `_due`
    /// reaches 1, a particle is sent out, and `_due` goes back by 1.
    float _time = 0, _due = 0;
    bool _isPlaying = false, _isPaused = false;
    DESCRIBE(Particles, Graphic, _shape, _pictures, _plays, _loops, _seconds, _rate, _burst, _most, _ends, _inWorld,
             _life, _speed, _direction, _spread, _cone, _radius, _area, _depth, _size, _angle, _spin, _gravity, _drag,
             _colours, _fading, _growing, Play, Stop, Clear, Pause, Emit, SetRate)
};

}
