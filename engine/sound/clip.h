#pragma once
#include "engine/scene/routine.h"
#include "engine/scene/values.h"
#include <memory>

namespace engine {

/// Decoded sound.
struct Samples {
    int _rate = 0;
    int _channels = 0;
    std::vector<int16_t> _values; // with two channels: left, right, left, right …

    size_t Count() const { return _channels ? _values.size() / size_t(_channels) : 0; }
    double Seconds() const { return _rate ? double(Count()) / _rate : 0; }
};

struct ClipSource;

/// A sound that can be played. It comes from the app's own files, from any other file or from memory. Copying a Clip
/// costs little, as the copies share the sound's samples. The sound is decoded when it is first needed, or earlier if
/// you call Load().
class Clip {
public:
    static constexpr std::string_view Endings = Sound::Endings;

    Clip() = default;
    Clip(const Sound& packed) : Clip(Of(packed)) {}
    static Clip Of(const Sound& packed);
    static Clip FromFile(std::string path);
    static Clip FromMemory(std::string bytes);
    static Clip FromSamples(Samples samples);

    explicit operator bool() const { return _source != nullptr; } // true if the clip has a sound, even a broken one
    bool operator==(const Clip&) const = default;

    void Load() const;     // starts decoding in the background
    bool IsLoaded() const; // decoded or found broken
    bool IsBroken() const; // waits until the sound is decoded, as do Seconds() and GetSamples()
    float Seconds() const; // exact to the sample; 0 for an empty or broken clip
    std::shared_ptr<const Samples> GetSamples() const;
    std::string Error() const;

    struct Loading;
    Loading Loaded() const; // `co_await clip.Loaded()` waits, then tells whether the clip can be played

    bool FromText(std::string_view name);

    /// Frees the samples of the app's own sounds, except those that are playing. If such a sound is needed again, it is
    /// decoded again.
    static void DropUnused();

private:
    friend class Mixer;
    explicit Clip(std::shared_ptr<ClipSource> source) : _source(std::move(source)) {}
    std::shared_ptr<ClipSource> _source;
};

struct Clip::Loading : Wait<Clip::Loading> {
    explicit Loading(Clip clip) : _clip(std::move(clip)) {}
    void Begin(Steps& steps) const noexcept;
    bool await_resume() const { return _clip && !_clip.IsBroken(); }
    Clip _clip;
};

/// The samples as a WAV file.
std::string ToWav(const Samples& samples);

}
