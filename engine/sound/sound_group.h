#pragma once
#include "engine/scene/object.h"
#include <memory>

namespace engine {

struct Bus;

/// Volume, mute and pause for all speakers below its object. A game's group also takes those that lie in no group.
class SoundGroup final : public Component {
public:
    SoundGroup();

    float Volume() const { return _volume; }
    void SetVolume(float volume);
    bool IsMuted() const { return _muted; }
    void SetMuted(bool muted); // its sounds run on, and what is spoken is still heard
    bool IsPaused() const { return _paused; }
    void Pause();
    void Resume();

    static std::shared_ptr<Bus> BusFor(const Object& speaker);

private:
    void OnCreate() override;
    void OnDestroy() override;

    float _volume = 1;
    bool _muted = false;
    bool _paused = false;
    bool _takesLoose = false; // speakers in no group, while this one lives
    std::shared_ptr<Bus> _bus;

    DESCRIBE(SoundGroup, Component, _volume, _muted, _paused, _takesLoose, SetVolume, SetMuted, Pause, Resume)
};

}
