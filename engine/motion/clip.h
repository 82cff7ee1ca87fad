#pragma once
#include "engine/core.h"

namespace engine {

/// What a track changes about its object. looks.h tells what size, opacity, fill, colour and picture apply to.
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
    Shown, // while the value is above 0.5
    Colour,
    Picture
};
DESCRIBE_ENUM(Changes, X, Y, Z, Rotation, RotationX, RotationY, Scale, ScaleX, ScaleY, ScaleZ, Width, Height, Opacity,
              Fill, Shown, Colour, Picture)

/// One value of one object over time. Values without a track can be changed by other code.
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

/// An animation: how values of an object and its children change over time, and calls at given times.
struct AnimationClip {
    Name _name;
    bool _loop = false;
    float _length = 0; // 0: up to the last key or call
    std::vector<ClipTrack> _tracks;
    std::vector<ClipCall> _calls;
    DESCRIBE_RECORD(AnimationClip, _name, _loop, _length, _tracks, _calls)

    float Length() const;
    void FindMistakes(std::vector<std::string>& mistakes) const; // reports tracks that would do nothing
};

/// A clip that is being played: knows where it is and which calls are due.
class ClipPlayer {
public:
    void Begin(AnimationClip& clip, float from = 0, float fade = 0);
    void End() { _clip = nullptr; }
    bool IsPlaying() const { return _clip; }
    float Time() const { return float(_time); }
    void SetTime(float time) { _time = time; }
    float Passes() const; // 1.5: in the middle of the second pass
    /// Plays the next seconds: poses the objects, and makes the calls that are due, each once a pass. Returns true when
    /// the end was reached. The clip may be gone afterwards, as a call may destroy anything.
    bool Run(float seconds);
    void Pose();

private:
    /// The angles that the clip has set. They can't be read back from the object: it only stores its rotation, and past
    /// 90° about x this gives three other angles.
    struct Turned {
        Ref<Object> _object;
        Point3 _angles;
    };
    void SetAngle(Object& object, Changes axis, float degrees);
    Point3& AnglesOf(Object& object, Changes axis);
    float FadesFrom(const ClipTrack& track);
    void Call(double from, double to);

    AnimationClip* _clip = nullptr;
    double _time = 0; // goes on growing while it loops
    float _length = 0;
    float _fade = 0, _faded = 0;
    bool _callAtStart = false;
    std::vector<float> _before; // the values that a fade starts from
    std::vector<Turned> _turned;
    uint32_t _run = 0;
};

}
