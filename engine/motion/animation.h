#pragma once
#include "clip.h"
#include "engine/scene/checks_itself.h"

namespace engine {

/// Plays animation clips. The first clip begins as soon as the component's object is shown, unless `playWhenShown` is
/// off. Code and data files can play any clip with PlayClip().
class Animation final : public Component, public ChecksItself {
public:
    void Play(); // the first clip, from its start
    /// Plays the clip with this name. If there is no such clip, an error is logged. The event `_ended` (below) is
    /// still raised, as if a very short clip had ended.
    void PlayClip(Name clip);
    void CrossFade(Name clip, float seconds);
    void Stop(); // everything stays as the clip has left it
    bool IsPlaying() const { return _player.IsPlaying(); }
    float Length(Name clip) const;
    void PoseAt(float seconds); // shows this moment of the clip played last, without playing it
    void SetSpeed(float speed) { _speed = speed; }
    void FindMistakes(std::vector<std::string>& mistakes) const override;

    Event<> _ended; // not raised for clips that loop

private:
    friend struct Animations;
    void OnEnable() override;
    void OnDisable() override;
    AnimationClip* Find(Name clip);
    void Begin(Name name, float fade);
    float Step();

    // A data file that needs only one clip can describe that clip with these four members, instead of "clips".
    bool _loop = false;
    float _length = 0;
    std::vector<ClipTrack> _tracks;
    std::vector<ClipCall> _calls;
    std::vector<AnimationClip> _clips;
    bool _playWhenShown = true;
    bool _ornament = false; // true: clips that loop are updated less often, to save the battery (ornaments.h)
    float _speed = 1;
    AnimationClip* _last = nullptr; // the clip played last
    ClipPlayer _player;
    float _waited = 0; // seconds since an ornament was last moved

    DESCRIBE(Animation, Component, _loop, _length, _tracks, _calls, _clips, _playWhenShown, _ornament, _speed, _ended,
             Play, PlayClip, Stop, PoseAt, SetSpeed)
};

}
