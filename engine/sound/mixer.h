#pragma once
#include "clip.h"
#include "playing.h"

namespace engine {

constexpr int MixRate = 44100;

/// Sound that is made while it plays: a video's track, slowed speech.
struct SoundStream {
    virtual ~SoundStream() = default;
    /// Writes stereo samples; fewer than asked for mean the end. May run on the sound card's thread.
    virtual int Read(float* stereo, int count) = 0;
    virtual bool IsOver() const { return false; } // after a full piece that was the last one
    virtual double Position() const { return 0; }
    virtual void Seek(double) {}
};

/// What the voices of a group run through.
struct Bus {
    float _volume = 1;
    bool _muted = false; // but for what is spoken
    bool _paused = false;

    float _gain = 1;
    uint64_t _lastMix = 0;
    std::vector<float> _mix;
};

struct VoiceSettings {
    Clip _clip;
    std::shared_ptr<SoundStream> _stream; // in place of a clip
    std::shared_ptr<Bus> _bus;            // none: no group
    float _volume = 1;
    float _pitch = 1;
    bool _loop = false;
    bool _muted = false;
    double _from = 0;     // seconds
    bool _yields = false; // speaks only if nobody does
};

/// Mixes all that plays. Who calls Mix decides whose clock it is: the sound card's thread or the frame.
/// One voice speaks at a time: a new one softly ends the one before, and all else is softer meanwhile.
class Mixer {
public:
    enum class Clock { Card, Frame };
    struct Begun {
        uint32_t _voice;
        Playing _playing;
    };
    static Begun Start(VoiceSettings settings);

    // A voice that has ended is left alone.
    enum class Ending { Quick, Soft };
    static void Stop(uint32_t voice, Ending ending = Ending::Quick);
    static void Pause(uint32_t voice, bool paused);
    static void Seek(uint32_t voice, double seconds);
    static void SetVolume(uint32_t voice, float volume);
    static void SetPitch(uint32_t voice, float pitch);
    static void SetLoop(uint32_t voice, bool loop);
    static void SetMuted(uint32_t voice, bool muted);
    static bool IsPlaying(uint32_t voice);
    static bool IsAlive(uint32_t voice); // plays or is paused
    static double Position(uint32_t voice);
    static void AddHeard(uint32_t voice, std::vector<float>& last); // the samples that were heard last

    struct Heard {
        uint32_t _voice;
        Clip _clip;
        std::string _file; // empty if it came from memory
        bool _speaks;
    };
    static std::vector<Heard> NowHeard();   // clips only; neither muted nor paused ones
    static bool IsSpeech(const Clip& clip); // once it is loaded

    static void SetBus(Bus& bus, float volume, bool muted);
    static void PauseBus(Bus& bus, bool paused);

    static void Mix(float* stereo, int count, Clock clock);
    static void NoteEnds();   // first thing in a frame: from now on they are over
    static void ReportEnds(); // later: tells those who listen
};

}
