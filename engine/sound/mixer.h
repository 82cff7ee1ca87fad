#pragma once
#include "clip.h"
#include "playing.h"

namespace engine {

constexpr int MixRate = 44100;

/// Sound that is made while it plays: a video's track, slowed speech.
struct SoundStream {
    virtual ~SoundStream() = default;
    /// Writes up to `count` stereo samples and returns how many it has written: fewer than `count` only if the sound
    /// has ended. May run on the sound card's thread.
    virtual int Read(float* stereo, int count) = 0;
    /// Returns true once the last sample has been read. If a stream always returns false, the mixer notices the end at
    /// the next Read().
    virtual bool IsOver() const { return false; }
    virtual double Position() const { return 0; }
    virtual void Seek(double) {}
};

/// What the mixer keeps for a SoundGroup: the settings that all its voices share, and the mix of these voices. A voice
/// is a single sound that is playing.
struct Bus {
    float _volume = 1;
    bool _muted = false; // silences everything but speech
    bool _paused = false;

    float _gain = 1;
    uint64_t _lastMix = 0;
    std::vector<float> _mix;
};

struct VoiceSettings {
    Clip _clip;
    std::shared_ptr<SoundStream> _stream; // in place of a clip
    std::shared_ptr<Bus> _bus;            // null if the sound is in no SoundGroup
    float _volume = 1;
    float _pitch = 1;
    bool _loop = false;
    bool _muted = false;
    double _from = 0;     // seconds
    bool _yields = false; // true: the sound is dropped if it is speech and another voice is already speaking
};

/// Mixes everything that plays. Only one voice with speech is heard at a time: a new one softly ends the one before,
/// and all other sounds are quieter meanwhile.
class Mixer {
public:
    /// Card: Mix() is called for the sound card, which can't wait. A clip that isn't decoded yet starts late.
    /// Frame: there is no sound card (card.h), so each frame calls Mix(). Mix() then waits for such a clip.
    enum class Clock { Card, Frame };
    struct Begun {
        uint32_t _voice;
        Playing _playing;
    };
    static Begun Start(VoiceSettings settings);

    // These do nothing to a voice that has ended.
    enum class Ending { Quick, Soft };
    static void Stop(uint32_t voice, Ending ending = Ending::Quick);
    static void Pause(uint32_t voice, bool paused);
    static void Seek(uint32_t voice, double seconds);
    static void SetVolume(uint32_t voice, float volume);
    static void SetPitch(uint32_t voice, float pitch);
    static void SetLoop(uint32_t voice, bool loop);
    static void SetMuted(uint32_t voice, bool muted);
    static bool IsPlaying(uint32_t voice);
    static bool IsAlive(uint32_t voice); // it plays or is paused
    static double Position(uint32_t voice);
    /// Mixes the voice's latest samples into `last`. The size of `last` says how many.
    static void AddHeard(uint32_t voice, std::vector<float>& last);

    struct Heard {
        uint32_t _voice;
        Clip _clip;
        std::string _file; // empty if it came from memory
        bool _speaks;
    };
    static std::vector<Heard> NowHeard();   // only clips that are neither muted nor paused
    static bool IsSpeech(const Clip& clip); // only known once the clip is loaded

    static void SetBus(Bus& bus, float volume, bool muted);
    static void PauseBus(Bus& bus, bool paused);

    static void Mix(float* stereo, int count, Clock clock);
    static void NoteEnds();   // at a frame's start: from now on Playing::IsOver() is true for sounds that have ended
    static void ReportEnds(); // later in the frame: tells the listeners
};

}
