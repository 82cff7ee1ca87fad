#include "mixer.h"
#include "clip_reader.h"
#include "clip_source.h"
#include "engine/core.h"
#include "engine/scene/ornaments.h"
#include "engine/scene/world.h"
#include <algorithm>
#include <cmath>
#include <mutex>

namespace engine {

struct PlayRequest {
    struct Listening {
        Ref<const Component> _owner;
        bool _owned;
        Playing::Listener _listener;
    };
    bool _over = false;
    SoundEnd _end = SoundEnd::Stopped;
    std::vector<Listening> _listeners;
};

namespace {
constexpr float Fade = 1.f / 256;         // 6 ms, because a sound that stops suddenly makes a click
constexpr float SoftFade = 4.f / MixRate; // a quarter of a second
constexpr float BesideSpeech = 0.4f;      // 8 dB less
constexpr int AfterSpeech = MixRate / 2;
constexpr float Fresh = -1; // the gain starts at once with the wanted value

struct Voice {
    uint32_t _id;
    VoiceSettings _settings;
    std::shared_ptr<PlayRequest> _request; // none: it is only fading out
    std::shared_ptr<const Samples> _samples;
    ClipReader _reader;
    float _gain = Fresh;
    float _fade = Fade;
    bool _paused = false;
    bool _speaks = false; // it is speech, and is heard
    bool _done = false;
    SoundEnd _end = SoundEnd::Ended;

    bool Fades() const { return !_request; }
    bool RunsOn() const { return !_done && !_paused && !_settings._bus->_paused; }
    bool IsMuted() const { return _settings._muted || (_settings._bus->_muted && !Mixer::IsSpeech(_settings._clip)); }
    bool IsHeard() const { return RunsOn() && !IsMuted(); }
    void JumpTo(double seconds)
    {
        _reader._at = std::clamp(seconds * _samples->_rate, 0.0, double(_samples->Count()));
        FadeIn();
    }
    void FadeIn() { _gain = _reader._at > 0 ? 0 : Fresh; } // the clip's own beginning is left as it is
};

struct Ended {
    std::shared_ptr<PlayRequest> _request;
    SoundEnd _end;
};

std::mutex lock;
std::vector<Voice> voices, fading;
std::vector<Ended> ended;                           // found by the mixer
std::vector<std::shared_ptr<PlayRequest>> toReport; // main thread only
std::shared_ptr<Bus> noGroup = std::make_shared<Bus>();
uint32_t lastVoice = 0;
uint64_t mixCount = 1;
float limit = 1;
int speechLasts = 0; // in samples; keeps music from swelling between two words

Voice* Find(uint32_t id)
{
    const auto found = std::lower_bound(voices.begin(), voices.end(), id,
                                        [](const Voice& voice, uint32_t id) { return voice._id < id; });
    return found != voices.end() && found->_id == id && !found->_done ? &*found : nullptr;
}

template <class F>
void Change(uint32_t id, F change)
{
    const std::lock_guard guard(lock);
    if (Voice* voice = Find(id))
        change(*voice);
}

/// Lets a sound that is cut off fade out for a moment, as a copy of its voice. Two voices can't read the same stream.
/// A stream therefore only fades out if the original voice ends now (`last`).
void LeaveFading(const Voice& voice, bool last = false, float fade = Fade)
{
    const bool canGoOn = voice._samples || (voice._settings._stream && last);
    if (!canGoOn || voice._paused || voice._settings._bus->_paused || voice._gain <= 0)
        return;
    fading.push_back(voice);
    fading.back()._request = nullptr;
    fading.back()._fade = fade;
}

void Over(std::shared_ptr<PlayRequest> request, SoundEnd end)
{
    request->_over = true;
    request->_end = end;
    toReport.push_back(std::move(request));
}

/// Gets the samples that the voice plays. False if there are none, or none yet.
bool MakeReady(Voice& voice, Mixer::Clock clock)
{
    if (voice._samples || voice._settings._stream)
        return true;
    const Clip& clip = voice._settings._clip;
    if (clock == Mixer::Clock::Card && !clip.IsLoaded()) {
        clip.Load();
        return false;
    }
    voice._samples = clip.GetSamples();
    if (!voice._samples) {
        voice._done = true;
        voice._end = SoundEnd::Failed;
        return false;
    }
    voice.JumpTo(voice._settings._from);
    return true;
}

/// Finds out whether the voice speaks now. One that goes on after a pause counts as beginning to speak, too.
void NoteSpeech(Voice& voice, Mixer::Clock clock)
{
    const bool speaks = voice.RunsOn() && MakeReady(voice, clock) && voice.IsHeard() && !voice._settings._loop &&
                        Mixer::IsSpeech(voice._settings._clip);
    if (speaks && !voice._speaks) {
        if (voice._settings._yields && std::ranges::any_of(voices, &Voice::_speaks)) {
            voice._done = true;
            voice._end = SoundEnd::Stopped;
            return;
        }
        for (Voice& before : voices)
            if (before._speaks) {
                LeaveFading(before, true, SoftFade);
                before._speaks = false;
                before._done = true;
                before._end = SoundEnd::Stopped;
            }
    }
    voice._speaks = speaks;
}

/// Adds stereo samples. Their loudness starts at `gain` and moves to `wanted`.
void AddTo(float* __restrict out, const float* __restrict samples, int count, float& gain, float wanted,
           float scale = 1, float fade = Fade)
{
    int i = 0;
    for (; i < count && gain != wanted; ++i) {
        gain += std::clamp(wanted - gain, -fade, fade);
        out[i * 2] += gain * scale * samples[i * 2];
        out[i * 2 + 1] += gain * scale * samples[i * 2 + 1];
    }
    const float steady = gain * scale;
    for (i *= 2; steady != 0 && i < count * 2; ++i)
        out[i] += steady * samples[i];
}

void AddSamples(Voice& voice, float wanted, float* out, int count)
{
    static std::vector<float> made;
    made.resize(size_t(count) * 2);
    SoundStream* stream = voice._settings._stream.get();
    if (!stream) {
        voice._reader._step = double(voice._samples->_rate) / MixRate * voice._settings._pitch;
        voice._reader._loop = voice._settings._loop && !voice.Fades();
    }
    const int got = stream ? stream->Read(made.data(), count) : voice._reader.Read(*voice._samples, made.data(), count);
    AddTo(out, made.data(), got, voice._gain, wanted, stream ? 1 : 1.f / 32768, voice._fade);
    // A sound ends as soon as its last sample has been read. If only `got < count` counted, some sounds would end a
    // frame late.
    const bool isOver = stream ? stream->IsOver() : voice._reader.IsAtEnd(*voice._samples);
    voice._done = got < count || isOver || (voice.Fades() && voice._gain <= 0);
}

std::vector<Bus*> buses; // those heard in this piece

void AddVoice(Voice& voice, int count)
{
    Bus& bus = *voice._settings._bus;
    if (bus._lastMix != mixCount) {
        if (bus._lastMix != mixCount - 1) // silent until now
            bus._gain = bus._volume;
        bus._lastMix = mixCount;
        bus._mix.assign(size_t(count) * 2, 0);
        buses.push_back(&bus);
    }
    float wanted = voice.Fades() || voice.IsMuted() ? 0 : voice._settings._volume;
    if (!voice._speaks && !voice.Fades()) {
        wanted *= speechLasts > 0 ? BesideSpeech : 1;
        voice._fade = wanted > 0 ? SoftFade : Fade;
    }
    if (voice._gain < 0)
        voice._gain = wanted;
    AddSamples(voice, wanted, bus._mix.data(), count);
}

/// Many sounds at once would go far beyond full scale. This makes them quieter just before a peak, and louder again
/// over half a second.
void Limit(float* stereo, int count)
{
    constexpr int Piece = 32;
    constexpr float Loudest = 0.89f; // 1 dB below full scale, because encoders and small loudspeakers raise peaks
    for (int from = 0; from < count; from += Piece) {
        const int length = std::min(Piece, count - from), ahead = std::min(2 * Piece, count - from);
        float peak = Loudest;
        for (int i = 0; i < ahead * 2; ++i)
            peak = std::max(peak, std::fabs(stereo[from * 2 + i]));
        const float before = limit, wanted = std::min(Loudest / peak, limit + 0.0015f);
        for (int i = 0; i < length; ++i) {
            float* both = stereo + (from + i) * 2;
            const float loudest = std::max({std::fabs(both[0]), std::fabs(both[1]), 1e-9f});
            const float gain = std::min(before + (wanted - before) * float(i + 1) / float(length), Loudest / loudest);
            both[0] *= gain;
            both[1] *= gain;
        }
        limit = wanted;
    }
}
}

Mixer::Begun Mixer::Start(VoiceSettings settings)
{
    const auto request = std::make_shared<PlayRequest>();
    if (!settings._stream && (!settings._clip || (settings._clip.IsLoaded() && settings._clip.IsBroken()))) {
        Over(request, SoundEnd::Failed);
        return {0, Playing(request)};
    }
    settings._clip.Load();
    if (!settings._bus)
        settings._bus = noGroup;
    const std::lock_guard guard(lock);
    Voice& voice = voices.emplace_back();
    voice._id = ++lastVoice;
    voice._request = request;
    voice._settings = std::move(settings);
    return {voice._id, Playing(request)};
}

void Mixer::Stop(uint32_t id, Ending ending)
{
    std::shared_ptr<PlayRequest> request;
    Change(id, [&](Voice& voice) {
        LeaveFading(voice, true, ending == Ending::Soft ? SoftFade : Fade);
        request = std::move(voice._request);
        voices.erase(voices.begin() + (&voice - voices.data()));
    });
    if (request)
        Over(std::move(request), SoundEnd::Stopped);
}

void Mixer::Pause(uint32_t id, bool paused)
{
    Change(id, [&](Voice& voice) {
        if (voice._paused == paused)
            return;
        if (paused)
            LeaveFading(voice);
        voice._paused = paused;
        voice.FadeIn();
    });
}

void Mixer::Seek(uint32_t id, double seconds)
{
    Change(id, [&](Voice& voice) {
        if (voice._settings._stream)
            return voice._settings._stream->Seek(seconds);
        if (!voice._samples) {
            voice._settings._from = seconds;
            return;
        }
        LeaveFading(voice);
        voice.JumpTo(seconds);
    });
}

void Mixer::SetVolume(uint32_t id, float volume)
{
    Change(id, [&](Voice& voice) { voice._settings._volume = volume; });
}
void Mixer::SetPitch(uint32_t id, float pitch)
{
    Change(id, [&](Voice& voice) { voice._settings._pitch = pitch; });
}
void Mixer::SetLoop(uint32_t id, bool loop)
{
    Change(id, [&](Voice& voice) { voice._settings._loop = loop; });
}
void Mixer::SetMuted(uint32_t id, bool muted)
{
    Change(id, [&](Voice& voice) { voice._settings._muted = muted; });
}

bool Mixer::IsPlaying(uint32_t id)
{
    bool is = false;
    Change(id, [&](Voice& voice) { is = !voice._paused; });
    return is;
}
bool Mixer::IsAlive(uint32_t id)
{
    bool is = false;
    Change(id, [&](Voice&) { is = true; });
    return is;
}
double Mixer::Position(uint32_t id)
{
    double at = 0;
    Change(id, [&](Voice& voice) {
        at = voice._settings._stream ? voice._settings._stream->Position()
             : voice._samples        ? voice._reader._at / voice._samples->_rate
                                     : voice._settings._from;
    });
    return at;
}

void Mixer::AddHeard(uint32_t id, std::vector<float>& last)
{
    Change(id, [&](Voice& voice) {
        if (voice._paused || !voice._samples || voice._settings._muted)
            return;
        const Samples& clip = *voice._samples;
        const double step = double(clip._rate) / MixRate * voice._settings._pitch;
        const float gain = voice._gain * voice._settings._bus->_gain / 32768;
        for (size_t i = 0; i < last.size(); ++i)
            if (const double at = voice._reader._at - step * double(last.size() - i); at >= 0)
                last[i] += gain * float(clip._values[size_t(at) * size_t(clip._channels)]);
    });
}

std::vector<Mixer::Heard> Mixer::NowHeard()
{
    const std::lock_guard guard(lock);
    std::vector<Heard> heard;
    for (const Voice& voice : voices) {
        const VoiceSettings& settings = voice._settings;
        if (settings._clip && voice.IsHeard())
            heard.push_back({voice._id, settings._clip, settings._clip._source->_file, voice._speaks});
    }
    return heard;
}

bool Mixer::IsSpeech(const Clip& clip) { return clip && clip._source->_isSpeech; }

void Mixer::SetBus(Bus& bus, float volume, bool muted)
{
    const std::lock_guard guard(lock);
    bus._volume = volume;
    bus._muted = muted;
}

void Mixer::PauseBus(Bus& bus, bool paused)
{
    const std::lock_guard guard(lock);
    if (bus._paused == paused)
        return;
    for (Voice& voice : voices)
        if (paused && voice._settings._bus.get() == &bus) {
            LeaveFading(voice);
            voice.FadeIn();
        }
    bus._paused = paused;
}

void Mixer::Mix(float* stereo, int count, Clock clock)
{
    const std::lock_guard guard(lock);
    std::fill_n(stereo, count * 2, 0.f);
    ++mixCount;
    buses.clear();
    for (Voice& voice : voices)
        NoteSpeech(voice, clock);
    speechLasts = std::ranges::any_of(voices, &Voice::_speaks) ? AfterSpeech : std::max(speechLasts - count, 0);
    for (Voice& voice : voices)
        if (voice.RunsOn() && MakeReady(voice, clock))
            AddVoice(voice, count);
    for (Voice& voice : fading)
        AddVoice(voice, count);
    for (Bus* bus : buses)
        AddTo(stereo, bus->_mix.data(), count, bus->_gain, bus->_volume);
    Limit(stereo, count);

    for (Voice& voice : voices)
        if (voice._done)
            ended.push_back({std::move(voice._request), voice._end});
    std::erase_if(voices, [](const Voice& voice) { return voice._done; });
    std::erase_if(fading, [](const Voice& voice) { return voice._done; });
}

void Mixer::NoteEnds()
{
    std::vector<Ended> now;
    {
        const std::lock_guard guard(lock);
        now.swap(ended);
        if (std::ranges::any_of(voices, [](const Voice& v) { return v.IsHeard() && !v._settings._loop; }))
            Ornaments::KeepSmooth(1);
    }
    for (Ended& one : now)
        Over(std::move(one._request), one._end);
}

void Mixer::ReportEnds()
{
    std::vector<std::shared_ptr<PlayRequest>> now;
    now.swap(toReport);
    for (const auto& request : now) {
        std::vector<PlayRequest::Listening> listeners;
        listeners.swap(request->_listeners);
        for (const auto& one : listeners)
            if (!one._owned || one._owner)
                Guarded(one._owner.Get(), [&] { one._listener(request->_end); });
    }
}

// ---- what a request to play gives back ----

Playing::Playing() : _request(std::make_shared<PlayRequest>()) { _request->_over = true; }

const Playing& Playing::Then(const Component* owner, Listener listener) const
{
    _request->_listeners.push_back({owner, owner != nullptr, std::move(listener)});
    if (_request->_over && std::find(toReport.begin(), toReport.end(), _request) == toReport.end())
        toReport.push_back(_request);
    return *this;
}
bool Playing::IsOver() const { return _request->_over; }
SoundEnd Playing::End() const { return _request->_end; }

Playing::Waiting Playing::operator co_await() const { return Waiting(*this); }
void Playing::Waiting::Begin(Steps& steps) const noexcept
{
    WaitUntil(steps, this, [](const void* self) { return static_cast<const Waiting*>(self)->_playing.IsOver(); });
}

}
