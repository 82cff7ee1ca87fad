#pragma once
#include "engine/draw/graphic.h"
#include "engine/scene/space.h"

namespace engine {

/// Two ends of what chance decides.
struct Span {
    float _from = 0, _to = 0;
    DESCRIBE_RECORD(Span, _from, _to)
};
struct ColourKey {
    float _at = 0; // part of the life; later than 1 counts as 1
    Colour _colour;
    DESCRIBE_RECORD(ColourKey, _at, _colour)
};

enum class ParticleShape : uint8_t { Ball, SoftBall, Square, Picture };
DESCRIBE_ENUM(ParticleShape, Ball, SoftBall, Square, Picture)

/// Sparkles, confetti, bubbles, smoke: many small things that fly off and fade. Lengths are in own units.
class Particles final : public Graphic {
public:
    Particles() { _takesTouches = false; }
    void Draw(Painter& painter) override;
    bool IsInWorld() const override { return _inWorld; }

    // These four reach the effects of all objects below too.
    void Play();  // goes on if it is running already
    void Stop();  // sends out no more; what flies ends its life
    void Clear(); // stops, and nothing is left
    void Pause();

    bool IsPlaying() const { return _isPlaying || !_flying.empty(); } // anything still to be seen?
    void Emit(int count);                                             // now, where the object is
    void SetRate(float rate) { _rate = rate; }
    void SetColour(Colour colour); // in place of all colours, for the new ones

    ParticleShape _shape = ParticleShape::Ball;
    std::vector<Picture> _pictures; // one by chance
    bool _plays = true;             // as soon as it shows
    bool _loops = false;
    float _seconds = 1;   // one round of sending out
    float _rate = 0;      // a second
    int _burst = 0;       // at the start of each round
    int _most = 500;      // flying at the same time
    bool _ends = false;   // destroys its object after the last one
    bool _inWorld = true; // what flies doesn't follow the object

    Span _life{1, 1}; // seconds
    Span _speed{1, 2};
    float _direction = 90, _spread = 360; // degrees: 0 right, 90 up; and the angle in which they fly off
    bool _cone = false; // they spread round the direction in depth too: fountains, bursts among solids
    float _radius = 0;  // of the disc in which they start
    Point _area;        // or of the rectangle
    float _depth = 0;   // makes a box of the rectangle
    Span _size{0.1f, 0.2f};
    Span _angle, _spin;             // degrees, and degrees a second
    float _gravity = 0;             // units a second, each second; down in the world, however it is turned
    float _drag = 0;                // part of the speed lost in a second
    std::vector<Colour> _colours;   // one by chance
    std::vector<ColourKey> _fading; // multiplied with it; none: fades out at the end
    Curve _growing;                 // part of the size over the life; none: stays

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
    float _time = 0, _due = 0; // into this round; parts of the next particle
    bool _isPlaying = false, _isPaused = false;
    DESCRIBE(Particles, Graphic, _shape, _pictures, _plays, _loops, _seconds, _rate, _burst, _most, _ends, _inWorld,
             _life, _speed, _direction, _spread, _cone, _radius, _area, _depth, _size, _angle, _spin, _gravity, _drag,
             _colours, _fading, _growing, Play, Stop, Clear, Pause, Emit, SetRate)
};

}
