#pragma once
#include "engine/scene/object.h"
#include <memory>

namespace engine {

struct Bus;

/// Sets the volume of several speakers at once, and can mute or pause them. The group consists of all speakers on the
/// same object and below it.
class SoundGroup final : public Component {
public:
    SoundGroup();

    float Volume() const { return _volume; }
    void SetVolume(float volume);
    bool IsMuted() const { return _muted; }
    void SetMuted(bool muted); // its sounds run on silently, but speech is still heard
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
    bool _takesLoose = false; // if true, the group also has all speakers that are in no other group; games use this
    std::shared_ptr<Bus> _bus;

    DESCRIBE(SoundGroup, Component, _volume, _muted, _paused, _takesLoose, SetVolume, SetMuted, Pause, Resume)
};

}
