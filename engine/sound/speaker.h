#pragma once
#include "clip.h"
#include "engine/scene/object.h"
#include "playing.h"

namespace engine {

/// Plays sounds. Each speaker has a sound of its own, which a data file can set. It can play other sounds at the same
/// time (PlayOnce). When the speaker's object is hidden, all its sounds fade out.
class Speaker final : public Component {
public:
    // If CanInterrupt() (speech.h) returns true, these functions first stop all sounds that the speaker is playing. If
    // it returns false, they stop nothing, and they don't play speech while another voice is speaking.
    Playing Play(); // its own sound from the beginning
    Playing PlayFrom(float seconds);
    Playing PlayClip(Clip clip); // the clip becomes its own sound

    Playing PlayOnce(Clip clip); // besides all that it plays already
    Playing PlayOnceAt(Clip clip, float volume);

    void Stop();
    void Pause();
    void Resume();
    bool IsPlaying() const; // also when muted; not when paused

    const Clip& GetClip() const { return _sound; }
    void SetClip(Clip clip); // stops the former one
    float Position() const;  // seconds; 0 after the end
    void SetPosition(float seconds);

    float Volume() const { return _volume; }
    void SetVolume(float volume);
    float Pitch() const { return _pitch; }
    void SetPitch(float pitch); // 2: an octave higher and twice as fast
    float Tempo() const { return _tempo; }
    void SetTempo(float tempo); // 0.5: half as fast at the same pitch; takes effect with the next Play
    bool Loops() const { return _loop; }
    void SetLoop(bool loop);
    bool IsMuted() const { return _muted; }
    void SetMuted(bool muted); // the sound runs on silently

    /// How strong each frequency is right now, in even steps from 0 to 22,050 Hz. Exactly 0 when nothing is heard.
    std::vector<float> Spectrum(int count = 256) const; // count: a power of two

private:
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;
    Routine PlayLater();
    Playing Begin(const Clip& clip, float volume, double from, bool own);

    Clip _sound;
    float _volume = 1;
    float _pitch = 1;
    float _tempo = 1;
    bool _loop = false;
    bool _muted = false;
    bool _playWhenShown = false;
    float _delay = 0; // seconds from being shown to playing

    struct Voice {
        uint32_t _id;
        float _volume;
    };
    uint32_t _own = 0;          // the id of the voice that plays _sound
    std::vector<Voice> _voices; // all sounds that the speaker has begun, including _sound; some may have ended

    DESCRIBE(Speaker, Component, _sound, _volume, _pitch, _tempo, _loop, _muted, _playWhenShown, _delay, Play, PlayFrom,
             PlayClip, PlayOnce, Stop, Pause, Resume, SetClip, SetPosition, SetVolume, SetPitch, SetTempo, SetLoop,
             SetMuted)
};

}
