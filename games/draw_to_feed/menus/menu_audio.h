#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/speaker.h"
#include "games/host/store/game_constants.h"

namespace draw_to_feed {

struct NamedClip {
    std::string _name;
    Clip _clip;
    DESCRIBE_RECORD(NamedClip, _name, _clip)
};

/// Plays music and sound effects for the menus and dialogs in this folder. When the child switches off the sound
/// effects of all games, this music falls silent, too: that switch mutes every Speaker in the running game.
class MenuAudio final : public Singleton<MenuAudio> {
public:
    static void PlayAudioEffect(std::string_view name);
    void PlayAudioBG(std::string_view name, bool loop, float volume);
    void SetOn(std::string_view key, bool on); // key: KEY_GAME_MUSIC or KEY_GAME_SOUND
    void MuteAll() { SetAllOn(false); }
    void ReplayAudio() { SetAllOn(true); }

private:
    void OnStart() override;
    void OnQuit() override;
    void SetAllOn(bool on);
    Clip ClipOf(std::string_view name) const;

    std::vector<NamedClip> _clips;
    Needed<Speaker> _audioBG;
    bool _isGlobalMute = false;
    DESCRIBE(MenuAudio, Singleton<MenuAudio>, _clips, _audioBG, MuteAll, ReplayAudio)
};

}
