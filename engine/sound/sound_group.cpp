#include "sound_group.h"
#include "engine/core.h"
#include "mixer.h"

namespace engine {

COMPONENT(SoundGroup);

static std::vector<Ref<SoundGroup>> looseTakers; // the latest takes the speakers that lie in no group

SoundGroup::SoundGroup() : _bus(std::make_shared<Bus>()) {}

void SoundGroup::OnCreate()
{
    Mixer::SetBus(*_bus, _volume, _muted);
    Mixer::PauseBus(*_bus, _paused);
    if (_takesLoose)
        looseTakers.push_back(this);
}
void SoundGroup::OnDestroy()
{
    std::erase_if(looseTakers, [this](const Ref<SoundGroup>& group) { return !group || group == this; });
}

std::shared_ptr<Bus> SoundGroup::BusFor(const Object& speaker)
{
    for (const Object* at = &speaker; at; at = at->Parent())
        if (const SoundGroup* group = at->Get<SoundGroup>())
            return group->_bus;
    while (!looseTakers.empty() && !looseTakers.back())
        looseTakers.pop_back();
    return looseTakers.empty() ? nullptr : looseTakers.back()->_bus;
}

void SoundGroup::SetVolume(float volume)
{
    _volume = volume;
    Mixer::SetBus(*_bus, _volume, _muted);
}
void SoundGroup::SetMuted(bool muted)
{
    _muted = muted;
    Mixer::SetBus(*_bus, _volume, _muted);
}
void SoundGroup::Pause()
{
    _paused = true;
    Mixer::PauseBus(*_bus, true);
}
void SoundGroup::Resume()
{
    _paused = false;
    Mixer::PauseBus(*_bus, false);
}

}
