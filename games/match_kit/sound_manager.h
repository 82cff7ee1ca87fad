#pragma once
#include "games/host/store/game_constants.h"

namespace match_kit {

/// Plays sounds by the last part of their file's name. SetSoundEnabled and SetMusicEnabled set the switches that all
/// games share, which decide what is heard.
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
