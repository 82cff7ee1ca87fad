#include "mix.h"
#include "backend/services/metadata_service.h"
#include "content/progress/content_play_progress_handler.h"
#include "ear.h"
#include "engine/device/permissions.h"
#include "engine/scene/frame.h"
#include "engine/scene/random.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/sound/card.h"
#include "engine/sound/mixer.h"
#include "engine/ui/input.h"
#include "fidget.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "sample_play.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/scene_loaders.h"
#include <algorithm>
#include <cmath>
#include <ebur128.h>
#include <filesystem>
#include <fmt/format.h>
#include <set>

namespace {

constexpr double SpeechAbove = 10, HighestPeak = -0.99; // dB
constexpr double Play = 30;                             // seconds

/// The sound's name. Files from the school are stored under their whole address, of which only the end is used.
std::string NameOf(const Mixer::Heard& sound)
{
    const std::string name = std::filesystem::path(sound._file).stem();
    return name.starts_with("http") ? name.substr(name.find("VO") + 2) : name;
}

/// How loud the added samples seem to the ear. To leave out the pauses between sounds, don't add them.
class Loudness {
public:
    void Add(const std::vector<float>& samples) { ebur128_add_frames_float(_state, samples.data(), samples.size()); }
    double Whole() const // LUFS
    {
        double loudness = 0;
        ebur128_loudness_global(_state, &loudness);
        return loudness;
    }
    ~Loudness() { ebur128_destroy(&_state); }

private:
    ebur128_state* _state = ebur128_init(1, MixRate, EBUR128_MODE_I);
};

/// Listens to every frame as long as it exists.
class Meter {
public:
    Meter() { _current = this; }
    ~Meter() { _current = nullptr; }
    static void Listen()
    {
        if (_current)
            _current->ListenToFrame();
    }

    double Peak() const { return 20 * std::log10(std::max(_peak, 1e-5f)); }
    double AboveTheRest() const { return _speech.Whole() - _rest.Whole(); } // NaN if nobody has spoken
    const std::set<std::string>& Mistakes() const { return _mistakes; }

private:
    void ListenToFrame();
    void NoteSpeaker(const Mixer::Heard& sound);

    static inline Meter* _current = nullptr;
    float _peak = 0;
    Loudness _speech, _rest; // while somebody speaks
    std::set<std::string> _mistakes;
    double _lastTouch = Time::UnscaledNow();

    struct Spoken {
        uint32_t _voice = 0;
        std::string _name;
        double _began = 0, _last = 0, _length = 0;
    } _spoken;
};

bool IsHeard(const std::vector<float>& samples)
{
    return std::ranges::any_of(samples, [](float sample) { return std::fabs(sample) > 1e-3f; });
}

void Meter::ListenToFrame()
{
    const std::vector<float>& mix = SoundCard::OfThisFrame();
    for (const float sample : mix)
        _peak = std::max(_peak, std::fabs(sample));
    if (!Input::Touches().empty())
        _lastTouch = Time::UnscaledNow();

    std::vector<float> speech(mix.size() / 2), rest(mix.size() / 2);
    int speakers = 0;
    for (const Mixer::Heard& sound : Mixer::NowHeard()) {
        std::vector<float> samples(mix.size() / 2);
        Mixer::AddHeard(sound._voice, samples);
        if (!IsHeard(samples))
            continue;
        std::vector<float>& side = Mixer::IsSpeech(sound._clip) ? speech : rest;
        std::ranges::transform(side, samples, side.begin(), std::plus());
        if (&side == &rest)
            continue;
        if (++speakers > 1)
            _mistakes.insert(fmt::format("{} and {} speak at the same time", _spoken._name, NameOf(sound)));
        NoteSpeaker(sound);
    }
    if (!speakers)
        return;
    _speech.Add(speech);
    _rest.Add(rest);
}

/// Notes who is speaking. If this voice has cut off another one, that is a mistake, unless the child has just touched
/// something.
void Meter::NoteSpeaker(const Mixer::Heard& sound)
{
    constexpr double OfATouch = 3, Pause = 0.1, Rest = 0.3; // seconds
    const double now = Time::UnscaledNow();
    if (sound._voice != _spoken._voice) {
        const bool isCut = now - _spoken._last < Pause && _spoken._last - _spoken._began < _spoken._length - Rest;
        if (isCut && now - _lastTouch > OfATouch)
            _mistakes.insert(fmt::format("{} is cut off by {}", _spoken._name, NameOf(sound)));
        _spoken = {sound._voice, NameOf(sound), now, now, sound._clip.Seconds()};
    }
    _spoken._last = now;
}

const FramePart listen{Phase::End, 0, &Meter::Listen};

/// Taps and drags at random. If the child switches music or effects off, switches them on again.
void PlayRestlessly()
{
    for (const double end = Time::UnscaledNow() + Play;
         Time::UnscaledNow() < end && ContentPlayProgressHandler::IsPlaying();) {
        Fidget::Once(Fidget::WayOut::Avoided);
        if (MiniGameAudioManager* audio = MiniGameAudioManager::instance()) {
            audio->ToggleMusic(true);
            audio->ToggleSFX(true);
        }
        if (Random::Chance(0.3f))
            SteppedClock::Wait(4);
    }
}

bool IsGood(const std::string& content)
{
    fmt::print(stderr, "mix {} …\n", content); // after a crash, this shows where it happened
    Random::Seed(1);
    SamplePlay::Open(content);
    const Meter meter;
    PlayRestlessly();
    const bool isGood = meter.Peak() < HighestPeak && !(meter.AboveTheRest() < SpeechAbove) && meter.Mistakes().empty();
    const std::string speech = std::isnan(meter.AboveTheRest())
                                   ? "nobody has spoken"
                                   : fmt::format("speech is {:.1f} dB louder than the rest (must be at least {})",
                                                 meter.AboveTheRest(), SpeechAbove);
    fmt::print(stderr, "mix {}: {}; {}; the highest peak is at {:.1f} dB (must be below {})\n", content,
               isGood ? "good" : "WRONG", speech, meter.Peak(), HighestPeak);
    for (const std::string& mistake : meter.Mistakes())
        fmt::print(stderr, "    {}\n", mistake);
    return isGood;
}

}

bool Mix::Run(const std::string& which)
{
    Permissions::SetAnswer(Permission::Microphone, PermissionAnswer::Refused);
    Permissions::SetAnswer(Permission::Camera, PermissionAnswer::Refused);
    const std::vector<ContentMetadata> chosen = SamplePlay::Named(which, &SamplePlay::GameOrKind);
    int faults = 0;
    for (const ContentMetadata& content : chosen) {
        faults += !IsGood(content._id);
        QirelUtility::LeaveEverything();
        SceneManager::_instance().PushScene(StudentScene());
        SteppedClock::Wait(1);
    }
    return faults == 0 && !chosen.empty();
}
