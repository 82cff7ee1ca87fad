#pragma once
#include "games/host/store/game_constants.h"

namespace match_kit {

/// Plays sounds. The name of a sound is the name of its file, without the folder and the ending. SetSoundEnabled and
/// SetMusicEnabled switch the sounds and the music of all games on or off.
class SoundManager final : public Singleton<SoundManager> {
public:
    void AddSounds(const std::vector<Sound>& more) { sounds.insert(sounds.end(), more.begin(), more.end()); }
    void PlaySound(std::string_view name) const;
    void SetSoundEnabled(bool on);
    void SetMusicEnabled(bool on);
    void ToggleSound() { SetSoundEnabled(!GameStore::GetInt("sound_enabled")); }
    void ToggleMusic() { SetMusicEnabled(!GameStore::GetInt("music_enabled")); }

private:
    void OnFrame() override;

    std::vector<Sound> sounds;

    DESCRIBE(SoundManager, Singleton<SoundManager>, sounds, PlaySound, ToggleSound, ToggleMusic)
};

inline void PlaySound(std::string_view name) { SoundManager::instance()->PlaySound(name); }

}
