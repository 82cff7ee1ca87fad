#include "animation.h"
#include "engine/scene/frame.h"
#include "engine/scene/time.h"

namespace engine {

COMPONENT(Animation);

struct Animations {
    static void Run()
    {
        for (Animation& animation : All<Animation>()) {
            if (!animation.IsPlaying() || !animation.IsOn())
                continue;
            const float step = animation.Owner().UsesRealTime() ? Time::UnscaledFrame() : Time::Frame();
            if (step == 0 || !animation._player.Run(step * animation._speed))
                continue;
            animation._player.End();
            animation._ended.Raise();
        }
    }
};
static FramePart runAnimations{Phase::Due, 21, &Animations::Run};

void Animation::OnEnable()
{
    if (_playWhenShown)
        Play();
}
void Animation::OnDisable() { _player.End(); }

AnimationClip* Animation::Find(Name name)
{
    for (AnimationClip& clip : _clips)
        if (clip._name == name || name == Name())
            return &clip;
    return nullptr;
}
float Animation::Length(Name name) const
{
    const AnimationClip* clip = const_cast<Animation*>(this)->Find(name);
    return clip ? clip->Length() : 0;
}

void Animation::Begin(AnimationClip* clip, float fade)
{
    if (clip)
        _player.Begin(*clip, 0, fade);
}
void Animation::Play()
{
    if (_clips.empty() && !(_tracks.empty() && _calls.empty())) {
        AnimationClip& own = _clips.emplace_back();
        own._loop = _loop, own._length = _length;
        own._tracks.swap(_tracks), own._calls.swap(_calls);
    }
    Begin(Find(Name()), 0);
}
void Animation::PlayClip(Name clip) { Begin(Find(clip), 0); }
void Animation::CrossFade(Name clip, float seconds) { Begin(Find(clip), seconds); }
void Animation::Stop() { _player.End(); }
void Animation::Rewind()
{
    _player.SetTime(0);
    _player.Pose();
}
void Animation::PoseAt(float seconds)
{
    const bool wasPlaying = _player.IsPlaying();
    if (!wasPlaying)
        Play();
    _player.SetTime(seconds);
    _player.Pose();
    if (!wasPlaying)
        _player.End();
}

}
