#include "speaker.h"
#include "engine/core.h"
#include "mixer.h"
#include "slow_speech.h"
#include "sound_group.h"
#include "spectrum.h"
#include "speech.h"
#include <algorithm>

namespace engine {

COMPONENT(Speaker);

static float PossibleTempo(float tempo) { return std::clamp(tempo, 0.25f, 4.f); }

void Speaker::OnCreate() { _sound.Load(); }

void Speaker::OnEnable()
{
    if (_playWhenShown && _delay > 0)
        Start(PlayLater());
    else if (_playWhenShown)
        PlayAnyway(*this, _sound);
}
Routine Speaker::PlayLater()
{
    co_await RealSeconds(_delay); // real time, because a popup that ends a game stops the game's time
    PlayAnyway(*this, _sound);
}

void Speaker::OnDisable()
{
    StopAll();
    // They fade softly, so that a button that closes its own popup is still heard.
    for (const Voice& voice : _voices)
        Mixer::Stop(voice._id, Mixer::Ending::Soft);
    _voices.clear();
    _own = 0;
}

Playing Speaker::Begin(const Clip& clip, float volume, double from, bool own)
{
    std::erase_if(_voices, [](const Voice& voice) { return !Mixer::IsAlive(voice._id); });
    const bool heard = IsOn() && IsShown(); // a hidden speaker plays nothing
    VoiceSettings settings{heard ? clip : Clip(),
                           nullptr,
                           SoundGroup::BusFor(Owner()),
                           _volume * volume,
                           std::max(_pitch, 0.f),
                           own && _loop,
                           _muted,
                           from,
                           !CanInterrupt()};
    if (settings._clip && _tempo != 1)
        settings._stream = SlowSpeech(settings._clip, PossibleTempo(_tempo), from);
    const auto [voice, playing] = Mixer::Start(std::move(settings));
    if (voice)
        _voices.push_back({voice, volume});
    if (own)
        _own = voice;
    return playing;
}

Playing Speaker::Play() { return PlayFrom(0); }
Playing Speaker::PlayFrom(float seconds)
{
    if (CanInterrupt())
        Stop();
    return Begin(_sound, 1, seconds, true);
}
Playing Speaker::PlayClip(Clip clip)
{
    _sound = std::move(clip);
    return Play();
}
Playing Speaker::PlayOnce(Clip clip) { return PlayOnceAt(std::move(clip), 1); }
Playing Speaker::PlayOnceAt(Clip clip, float volume) { return Begin(clip, volume, 0, false); }

void Speaker::Stop()
{
    for (const Voice& voice : _voices)
        Mixer::Stop(voice._id);
    _voices.clear();
    _own = 0;
}
void Speaker::Pause()
{
    for (const Voice& voice : _voices)
        Mixer::Pause(voice._id, true);
}
void Speaker::Resume()
{
    for (const Voice& voice : _voices)
        Mixer::Pause(voice._id, false);
}
bool Speaker::IsPlaying() const
{
    return std::any_of(_voices.begin(), _voices.end(), [](const Voice& voice) { return Mixer::IsPlaying(voice._id); });
}

void Speaker::SetClip(Clip clip)
{
    if (clip == _sound)
        return;
    Mixer::Stop(_own);
    _sound = std::move(clip);
    _sound.Load();
}
float Speaker::Position() const { return float(Mixer::Position(_own)); }
void Speaker::SetPosition(float seconds) { Mixer::Seek(_own, seconds); }

void Speaker::SetVolume(float volume)
{
    _volume = volume;
    for (const Voice& voice : _voices)
        Mixer::SetVolume(voice._id, volume * voice._volume);
}
void Speaker::SetPitch(float pitch)
{
    _pitch = std::max(pitch, 0.f);
    for (const Voice& voice : _voices)
        Mixer::SetPitch(voice._id, _pitch);
}
void Speaker::SetTempo(float tempo) { _tempo = PossibleTempo(tempo); }
void Speaker::SetLoop(bool loop)
{
    _loop = loop;
    Mixer::SetLoop(_own, loop);
}
void Speaker::SetMuted(bool muted)
{
    _muted = muted;
    for (const Voice& voice : _voices)
        Mixer::SetMuted(voice._id, muted);
}
std::vector<float> Speaker::Spectrum(int count) const
{
    std::vector<float> last(size_t(count) * 2);
    for (const Voice& voice : _voices)
        Mixer::AddHeard(voice._id, last);
    return SpectrumOf(last);
}

}
