#pragma once
#include "engine/scene/routine.h"
#include <memory>

namespace engine {

enum class SoundEnd : uint8_t {
    Ended,
    Failed, // there was no sound, or a broken one
    Stopped // by code, by a sound that replaced it, or because its object was hidden or destroyed
};
DESCRIBE_ENUM(SoundEnd, Ended, Failed, Stopped)

struct PlayRequest;

/// Every function that plays a sound returns a Playing. Use it to learn when the sound has ended, and why. The end is
/// reported exactly once, and always after your call of Play() or Stop() has returned:
///
///     _voice->PlayClip(word).Then(this, [this](SoundEnd) { NextWord(); });
///     if (co_await _voice->PlayClip(word) == SoundEnd::Stopped)
///         co_return;
class Playing {
public:
    using Listener = Function<void(SoundEnd)>;

    Playing();
    const Playing& Then(const Component* owner, Listener listener) const; // not called if the owner is gone by then
    bool IsOver() const;
    SoundEnd End() const; // only valid once it is over

    struct Waiting;
    Waiting operator co_await() const;

private:
    friend class Mixer;
    explicit Playing(std::shared_ptr<PlayRequest> request) : _request(std::move(request)) {}
    std::shared_ptr<PlayRequest> _request;
};

struct Playing::Waiting : Wait<Playing::Waiting> {
    explicit Waiting(Playing playing) : _playing(std::move(playing)) {}
    void Begin(Steps& steps) const noexcept;
    SoundEnd await_resume() const { return _playing.End(); }
    Playing _playing;
};

}
