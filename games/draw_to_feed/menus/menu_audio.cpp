#include "games/draw_to_feed/menus/menu_audio.h"
#include "engine/scene/needed.h"
#include "games/draw_to_feed/records.h"
#include "games/host/sound/audio_controller.h"
#include <algorithm>

namespace draw_to_feed {

void MenuAudio::OnStart()
{
    GameStore::Set(LOAD_STARTSCENE_MODE, StartPage);
    _audioBG->SetMuted(GameStore::GetInt(KEY_GAME_MUSIC, 1) != 1);
}

void MenuAudio::OnQuit() { GameStore::Set(LOAD_STARTSCENE_MODE, StartPage); }

Clip MenuAudio::ClipOf(std::string_view name) const
{
    const auto found = std::ranges::find(_clips, name, &NamedClip::_name);
    if (found != _clips.end())
        return found->_clip;
    Log("Cant find the clip,please check the audioName.");
    return {};
}

void MenuAudio::PlayAudioEffect(std::string_view name)
{
    if (instance() && !instance()->_isGlobalMute)
        AudioController::Current().PlayClip(instance()->ClipOf(name));
}

void MenuAudio::PlayAudioBG(std::string_view name, bool loop, float volume)
{
    const Clip clip = ClipOf(name);
    if (_isGlobalMute || !clip || clip == _audioBG->GetClip())
        return;
    _audioBG->SetLoop(loop);
    _audioBG->SetVolume(volume);
    _audioBG->PlayClip(clip);
}

void MenuAudio::SetOn(std::string_view key, bool on)
{
    GameStore::Set(key, int(on));
    if (key == KEY_GAME_MUSIC)
        _audioBG->SetMuted(!on);
}

void MenuAudio::SetAllOn(bool on)
{
    _isGlobalMute = !on;
    SetOn(KEY_GAME_MUSIC, on);
    SetOn(KEY_GAME_SOUND, on);
}

/// The switch for the music or the effects.
class AudioSetting final : public Component {
    std::string_view Key() const { return _music ? KEY_GAME_MUSIC : KEY_GAME_SOUND; }
    bool IsSounding() const { return GameStore::GetInt(Key(), 1) == 1; }
    void OnStart() override { _off->SetShown(!IsSounding()); }
    void OnClick()
    {
        MenuAudio::instance()->SetOn(Key(), !IsSounding());
        _off->SetShown(!IsSounding());
    }

    bool _music = false;
    Needed<Object> _off;
    DESCRIBE(AudioSetting, Component, _music, _off, OnClick)
};

COMPONENT(MenuAudio);
COMPONENT(AudioSetting);

}
