#include "engine/video/video_player.h"
#include "engine/core.h"
#include "engine/scene/ornaments.h"
#include "engine/scene/screen.h"
#include "engine/sound/sound_group.h"
#include "engine/storage/files.h"
#include "engine/video/film.h"

namespace engine {

COMPONENT(VideoPlayer);

VideoPlayer::VideoPlayer() = default;
VideoPlayer::~VideoPlayer() = default;

static std::string AddressOf(std::string_view address)
{
    const bool isWeb = address.find("://") != address.npos;
    return isWeb ? std::string(address) : Files::SystemPath(address);
}

void VideoPlayer::Open(std::string_view address)
{
    Stop();
    if (!IsOn() || !IsShown())
        return;
    _film = std::make_shared<Film>(AddressOf(address), int(Screen::Pixels()._y));
    _film->SetMuted(_muted);
    VoiceSettings voice;
    voice._stream = _film;
    voice._bus = SoundGroup::BusFor(Owner());
    _voice = Mixer::Start(std::move(voice))._voice;
}

void VideoPlayer::Stop()
{
    if (!_film)
        return;
    _film->Close();
    Mixer::Stop(_voice);
    _film = nullptr;
    _picture = {};
}
void VideoPlayer::OnDisable() { Stop(); }

void VideoPlayer::Play()
{
    if (!_film)
        return;
    if (_film->IsFinished())
        _film->Seek(0);
    _film->SetPlaying(true);
}
void VideoPlayer::Pause()
{
    if (_film)
        _film->SetPlaying(false);
}
bool VideoPlayer::IsPlaying() const { return _film && _film->IsPlaying(); }

void VideoPlayer::SetMuted(bool muted)
{
    _muted = muted;
    if (_film)
        _film->SetMuted(muted);
}
void VideoPlayer::Seek(float seconds)
{
    if (_film)
        _film->Seek(seconds);
}
float VideoPlayer::Position() const { return _film ? float(_film->Position()) : 0; }
float VideoPlayer::Length() const { return _film ? float(_film->Length()) : 0; }
float VideoPlayer::Buffered() const { return _film ? float(_film->Buffered()) : 0; }
int VideoPlayer::Error() const { return _film ? _film->Error() : 0; }

void VideoPlayer::OnFrame()
{
    if (!_film)
        return;
    if (FilmPicture picture; _film->TakePicture(picture)) {
        Ornaments::KeepSmooth(1); // because somebody is watching a film
        if (_picture && _picture.Width() == picture._width && _picture.Height() == picture._height)
            _picture.Change(0, 0, picture._width, picture._height, picture._rgba.data());
        else
            _picture = Texture::FromPixels(picture._width, picture._height, picture._rgba.data());
    }
    const std::shared_ptr<Film> film = _film; // a listener may stop or replace it
    for (const VideoEvent event : film->TakeEvents())
        if (film == _film)
            _happened.Raise(event);
}

}
