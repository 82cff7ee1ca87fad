#include "sound_group.h"
#include "engine/core.h"
#include "engine/scene/game_settings.h"
#include "mixer.h"

namespace engine {

COMPONENT(SoundGroup);

static std::vector<Ref<SoundGroup>> looseTakers; // the latest one takes the speakers that are in no group

static Action KeepGroups()
{
    struct Kept {
        Ref<SoundGroup> _group;
        float _volume;
        bool _muted, _paused;
    };
    std::vector<Kept> all;
    for (SoundGroup& group : All<SoundGroup>())
        all.push_back({&group, group.Volume(), group.IsMuted(), group.IsPaused()});
    return [all] {
        for (const Kept& kept : all)
            if (SoundGroup* group = kept._group.Get()) {
                group->SetVolume(kept._volume);
                group->SetMuted(kept._muted);
                kept._paused ? group->Pause() : group->Resume();
            }
    };
}
static const Restorable groups{&KeepGroups};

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
