#pragma once
#include "clip.h"
#include "engine/scene/checks_itself.h"

namespace engine {

/// Plays a clip when it is shown, or clips by name when told to.
class Animation final : public Component, public ChecksItself {
public:
    void Play();              // the first clip, from its start
    void PlayClip(Name clip); // an unknown one is an error line, and ends at once
    void CrossFade(Name clip, float seconds);
    void Stop(); // the pose stays
    bool IsPlaying() const { return _player.IsPlaying(); }
    float Length(Name clip) const;
    void PoseAt(float seconds); // of the clip played last, without playing
    void SetSpeed(float speed) { _speed = speed; }
    void FindMistakes(std::vector<std::string>& mistakes) const override;

    Event<> _ended; // not of clips that loop

private:
    friend struct Animations;
    void OnEnable() override;
    void OnDisable() override;
    AnimationClip* Find(Name clip);
    void Begin(Name name, float fade);
    float Step();

    // A single clip may be written without a list.
    bool _loop = false;
    float _length = 0;
    std::vector<ClipTrack> _tracks;
    std::vector<ClipCall> _calls;
    std::vector<AnimationClip> _clips;
    bool _playWhenShown = true;
    bool _ornament = false; // its loops go on in few frames: see ornaments.h
    float _speed = 1;
    AnimationClip* _last = nullptr; // that was played
    ClipPlayer _player;
    float _waited = 0; // seconds

    DESCRIBE(Animation, Component, _loop, _length, _tracks, _calls, _clips, _playWhenShown, _ornament, _speed, _ended,
             Play, PlayClip, Stop, PoseAt, SetSpeed)
};

}
