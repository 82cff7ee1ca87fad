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

/// Sparkles, confetti, bubbles, smoke: many small things that fly off and fade. Lengths are in the object's own units.
class Particles final : public Graphic {
public:
    Particles() { _takesTouches = false; }
    void Draw(Painter& painter) override;
    bool IsInWorld() const override { return _inWorld; }

    // These four also act on the particles of all objects below this one.
    void Play();  // begins a round, or goes on with the present one, also after Pause()
    void Stop();  // sends out no more; particles in flight live on to their end
    void Clear(); // stops, and removes those in flight
    void Pause();

    bool IsPlaying() const { return _isPlaying || !_flying.empty(); } // true until the last particle is gone
    void Emit(int count);                                             // now, where the object is
    void SetRate(float rate) { _rate = rate; }
    void SetColour(Colour colour); // replaces _colours, for new particles

    ParticleShape _shape = ParticleShape::Ball;
    std::vector<Picture> _pictures; // each particle gets a random one
    bool _plays = true;             // starts as soon as its object is shown
    bool _loops = false;
    float _seconds = 1;   // length of one round of sending out particles
    float _rate = 0;      // particles a second
    int _burst = 0;       // particles sent out at once at the start of each round
    int _most = 500;      // particles in flight at the same time, at most
    bool _ends = false;   // destroys its object after the last particle
    bool _inWorld = true; // particles in flight don't follow the object

    Span _life{1, 1}; // seconds
    Span _speed{1, 2};
    /// Degrees: the middle direction in which they fly (0 is right, 90 up), and how wide they spread around it.
    float _direction = 90, _spread = 360;
    bool _cone = false; // they also spread in depth: fountains, bursts among solids
    float _radius = 0;  // of the disc in which they start
    Point _area;        // size of the rectangle in which they start
    float _depth = 0;   // makes a box of the rectangle
    Span _size{0.1f, 0.2f};
    Span _angle, _spin;             // degrees, and degrees a second
    float _gravity = 0;             // units a second, each second; down in the world, however the object is turned
    float _drag = 0;                // part of the speed lost in a second
    std::vector<Colour> _colours;   // each particle gets a random one
    std::vector<ColourKey> _fading; // multiplied with the particle's colour; none: they fade out at the end
    Curve _growing;                 // factor of the size over a particle's life; none: the size stays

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
    float _time = 0, _due = 0; // seconds into this round; how much of the next particle is due
    bool _isPlaying = false, _isPaused = false;
    DESCRIBE(Particles, Graphic, _shape, _pictures, _plays, _loops, _seconds, _rate, _burst, _most, _ends, _inWorld,
             _life, _speed, _direction, _spread, _cone, _radius, _area, _depth, _size, _angle, _spin, _gravity, _drag,
             _colours, _fading, _growing, Play, Stop, Clear, Pause, Emit, SetRate)
};

}
