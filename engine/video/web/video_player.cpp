#include "engine/video/video_player.h"
#include "engine/core.h"
#include "engine/draw/renderer/web/filled_texture.h"
#include "engine/net/address.h"
#include "engine/scene/ornaments.h"
#include "engine/scene/web/browser.h"
#include "engine/sound/mixer.h"
#include "engine/sound/sound_group.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"

namespace engine {

COMPONENT(VideoPlayer);

/// The browser plays the film. Its sound doesn't go through the mixer.
class Film : public Js {
public:
    explicit Film(std::string_view address)
        : Js(address.find("://") != address.npos ? Script("Film").new_(EscapedAddress(address), false)
                                                 : Script("Film").new_(Files::SystemPath(address), true))
    {}
    ~Film() { call<void>("close"); }
};

VideoPlayer::VideoPlayer() = default;
VideoPlayer::~VideoPlayer() = default;

void VideoPlayer::Open(std::string_view address)
{
    Stop();
    if (IsOn() && IsShown())
        _film = std::make_shared<Film>(address);
}

void VideoPlayer::Stop()
{
    _film = nullptr;
    _picture = {};
}
void VideoPlayer::OnDisable() { Stop(); }

void VideoPlayer::Play()
{
    if (_film)
        _film->call<void>("play");
}
void VideoPlayer::Pause()
{
    if (_film)
        _film->call<void>("pause");
}
void VideoPlayer::Seek(float seconds)
{
    if (_film)
        _film->call<void>("seek", seconds);
}
void VideoPlayer::SetMuted(bool muted) { _muted = muted; }

bool VideoPlayer::IsPlaying() const { return _film && (*_film)["isPlaying"].as<bool>(); }
float VideoPlayer::Position() const { return _film ? (*_film)["position"].as<float>() : 0; }
float VideoPlayer::Length() const { return _film ? (*_film)["length"].as<float>() : 0; }
float VideoPlayer::Buffered() const { return _film ? (*_film)["buffered"].as<float>() : 0; }
int VideoPlayer::Error() const { return _film ? (*_film)["error"].as<int>() : 0; }

void VideoPlayer::OnFrame()
{
    if (!_film)
        return;
    const std::shared_ptr<Bus> bus = SoundGroup::BusFor(Owner());
    _film->call<void>("follow", _muted || (bus && bus->_muted) ? 0.f : bus ? bus->_volume : 1.f, bus && bus->_paused);
    if (const Js pictures = (*_film)["pictures"]; pictures.call<bool>("hasNew", !IsFilled(_picture))) {
        Ornaments::KeepSmooth(1); // because somebody is watching a film
        if (const uint32_t name = NameToFill(_picture, pictures["width"].as<int>(), pictures["height"].as<int>()))
            pictures.call<void>("fill", name);
    }
    const std::shared_ptr<Film> film = _film; // a listener may stop or replace it
    for (const Js& name : ItemsOf(film->call<Js>("takeEvents")))
        if (VideoEvent event; film == _film && EnumFromName(name.as<std::string>(), event))
            _happened.Raise(event);
}

}
