#pragma once
#include "clip.h"
#include "engine/scene/checks_itself.h"

namespace engine {

/// Plays a clip when it is shown, or clips by name when told to.
class Animation final : public Component, public ChecksItself {
public:
    void Play();              // the first clip, from its start
    void PlayClip(Name clip); // an unknown one logs an error, and ends at once
    void CrossFade(Name clip, float seconds);
    void Stop(); // the pose stays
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

    // If there is only one clip, a data file may write its members here, without "clips".
    bool _loop = false;
    float _length = 0;
    std::vector<ClipTrack> _tracks;
    std::vector<ClipCall> _calls;
    std::vector<AnimationClip> _clips;
    bool _playWhenShown = true;
    bool _ornament = false; // its loops only move in some frames: see ornaments.h
    float _speed = 1;
    AnimationClip* _last = nullptr; // the clip played last
    ClipPlayer _player;
    float _waited = 0; // seconds since an ornament was last moved

    DESCRIBE(Animation, Component, _loop, _length, _tracks, _calls, _clips, _playWhenShown, _ornament, _speed, _ended,
             Play, PlayClip, Stop, PoseAt, SetSpeed)
};

}
