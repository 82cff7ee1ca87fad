#include "animation.h"
#include "engine/scene/frame.h"
#include "engine/scene/ornaments.h"
#include "engine/scene/time.h"
#include "engine/scene/world.h"
#include <algorithm>
#include <utility>

namespace engine {

COMPONENT(Animation);

struct Animations {
    static void Run()
    {
        for (Animation& animation : All<Animation>()) {
            if (!animation.IsPlaying() || !animation.IsOn())
                continue;
            const float step = animation.Step();
            if (step == 0 || !animation._player.Run(step * animation._speed))
                continue;
            animation._player.End();
            animation._ended.Raise();
        }
    }
};
static FramePart runAnimations{Phase::Due, 21, &Animations::Run};

/// Returns by how many seconds the animation goes on in this frame. An ornament (see ornaments.h) stands still in some
/// frames. The time of these frames is added when the ornament moves again.
float Animation::Step()
{
    const float step = Owner().UsesRealTime() ? Time::UnscaledFrame() : Time::Frame();
    const bool hasBegun = _player.Time() > 0;
    if (step == 0 || !_ornament || !hasBegun || !_last->_loop)
        return step;
    _waited += step;
    return Ornaments::GoOn() ? std::exchange(_waited, 0) : 0;
}

void Animation::OnEnable()
{
    if (_playWhenShown)
        Play();
}
void Animation::OnDisable() { _player.End(); }

AnimationClip* Animation::Find(Name name)
{
    if (_clips.empty() && !(_tracks.empty() && _calls.empty())) {
        AnimationClip& own = _clips.emplace_back();
        own._loop = _loop, own._length = _length;
        own._tracks.swap(_tracks), own._calls.swap(_calls);
    }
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

void Animation::Begin(Name name, float fade)
{
    static AnimationClip nothing;
    _last = Find(name);
    if (!_last && name != Name())
        LogError("{}: its Animation has no clip \"{}\"", PathOf(&Owner()), name);
    _player.Begin(_last ? *_last : nothing, 0, fade);
    _waited = 0;
}
void Animation::Play() { Begin(Name(), 0); }
void Animation::PlayClip(Name clip) { Begin(clip, 0); }
void Animation::CrossFade(Name clip, float seconds) { Begin(clip, seconds); }
void Animation::Stop() { _player.End(); }
void Animation::PoseAt(float seconds)
{
    const bool wasPlaying = _player.IsPlaying();
    if (!wasPlaying)
        Begin(_last ? _last->_name : Name(), 0);
    _player.SetTime(seconds);
    _player.Pose();
    if (!wasPlaying)
        _player.End();
}

void Animation::FindMistakes(std::vector<std::string>& mistakes) const
{
    AnimationClip single;
    single._tracks = _tracks;
    single.FindMistakes(mistakes);
    for (const AnimationClip& clip : _clips)
        clip.FindMistakes(mistakes);
    if (!_clips.empty() && !(_tracks.empty() && _calls.empty()))
        mistakes.push_back("\"tracks\" and \"calls\" are never played if there are \"clips\": put them into a clip");
    const auto callsAgain = [](const auto& clip) { return clip._loop && !clip._calls.empty(); };
    if (_ornament && (callsAgain(*this) || std::ranges::any_of(_clips, callsAgain)))
        mistakes.push_back("an \"ornament\" that loops can't have \"calls\": they would come late");
}

}
