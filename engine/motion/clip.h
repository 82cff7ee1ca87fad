#pragma once
#include "engine/core.h"

namespace engine {

/// What a track changes about its object. For width, height, opacity, fill, colour and picture, looks.h tells what this
/// means for different kinds of objects.
enum class Changes : uint8_t {
    X,
    Y,
    Z,
    Rotation, // about z, in degrees
    RotationX,
    RotationY,
    Scale, // all three axes
    ScaleX,
    ScaleY,
    ScaleZ,
    Width,
    Height,
    Opacity,
    Fill,
    Shown, // the object is shown while the value is above 0.5
    Colour,
    Picture
};
DESCRIBE_ENUM(Changes, X, Y, Z, Rotation, RotationX, RotationY, Scale, ScaleX, ScaleY, ScaleZ, Width, Height, Opacity,
              Fill, Shown, Colour, Picture)

/// Says how one value of one object changes over time. A clip sets this value in each frame while it plays. Other code
/// can still change the object's other values.
struct ClipTrack {
    struct ColourKey {
        float _at = 0;
        Colour _colour;
        DESCRIBE_RECORD(ColourKey, _at, _colour)
    };
    struct PictureKey {
        float _at = 0;
        Picture _picture;
        DESCRIBE_RECORD(PictureKey, _at, _picture)
    };
    Ref<Object> _of;
    Changes _changes{};
    Curve _curve;
    std::vector<ColourKey> _colours;
    std::vector<PictureKey> _pictures;
    DESCRIBE_RECORD(ClipTrack, _of, _changes, _curve, _colours, _pictures)
};

struct ClipCall {
    float _at = 0;
    Event<> _call;
    DESCRIBE_RECORD(ClipCall, _at, _call)
};

/// An animation: says how values of an object and of the objects below it change over time, and which functions are
/// called at which times.
struct AnimationClip {
    Name _name;
    bool _loop = false;
    float _length = 0; // in seconds; 0: up to the last key or call
    std::vector<ClipTrack> _tracks;
    std::vector<ClipCall> _calls;
    DESCRIBE_RECORD(AnimationClip, _name, _loop, _length, _tracks, _calls)

    float Length() const;
    void FindMistakes(std::vector<std::string>& mistakes) const; // reports tracks that would do nothing
};

/// Plays one clip: knows the present moment in it, and which calls are due.
class ClipPlayer {
public:
    void Begin(AnimationClip& clip, float from = 0, float fade = 0);
    void End() { _clip = nullptr; }
    bool IsPlaying() const { return _clip; }
    float Time() const { return float(_time); }
    void SetTime(float time) { _time = time; }
    float Passes() const; // how often the clip has been played; 1.5: it is in the middle of the second time
    /// Plays the next seconds of the clip: changes the objects, and calls the functions that are due (see ClipCall).
    /// These functions may destroy anything, even the clip. Returns true if the clip has ended. A clip that loops never
    /// ends.
    bool Run(float seconds);
    void Pose();

private:
    /// The angles that the clip has set for an object. When a track changes one angle, the other two must stay as they
    /// are. Object::Angles() can't be used for that, because it may return other angles for the same rotation (see the
    /// example in looks.h).
    struct Turned {
        Ref<Object> _object;
        Point3 _angles;
    };
    void SetAngle(Object& object, Changes axis, float degrees);
    Point3& AnglesOf(Object& object, Changes axis);
    float FadesFrom(const ClipTrack& track);
    void Call(double from, double to);

    AnimationClip* _clip = nullptr;
    double _time = 0; // seconds since the clip began; doesn't start again at 0 when the clip loops
    float _length = 0;
    float _fade = 0, _faded = 0;
    bool _callAtStart = false;
    std::vector<float> _before; // the values that a fade starts from
    std::vector<Turned> _turned;
    uint32_t _run = 0;
};

}
