#include "ear.h"
#include "engine/core.h"
#include "engine/scene/workers/stepped_clock.h"
#include "engine/sound/mixer.h"
#include <algorithm>
#include <filesystem>

bool Ear::Sound::IsSpoken() const { return Mixer::IsSpeech(_clip); }
std::string Ear::Sound::Name() const { return std::filesystem::path(_file).stem(); }

Ear::Ear() : _start(Time::UnscaledNow()) {}
double Ear::Now() const { return Time::UnscaledNow() - _start; }

void Ear::ListenFor(double seconds)
{
    for (const double end = Time::UnscaledNow() + seconds; Time::UnscaledNow() < end;) {
        SteppedClock::Step();
        Listen();
    }
}

void Ear::Listen()
{
    const double now = Now();
    for (const Mixer::Heard& sound : Mixer::NowHeard()) {
        const auto known = std::ranges::find(_heard, sound._voice, &Sound::_voice);
        if (known == _heard.end())
            _heard.push_back({sound._voice, sound._clip, sound._file, now, now});
        else
            known->_ends = now;
    }
}
