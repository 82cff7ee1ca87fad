#include "games/match_kit/sound_manager.h"
#include "games/host/sound/audio_controller.h"

namespace match_kit {

COMPONENT(SoundManager);

// The host's settings can change at any moment, and take precedence.
void SoundManager::OnFrame()
{
    const auto follow = [](std::string_view own, std::string_view muted) {
        if (const int on = !GameStore::GetInt(muted); GameStore::GetInt(own, -1) != on)
            GameStore::Set(own, on);
    };
    follow("sound_enabled", GameConstants::AUDIO_SFX_STATUS);
    follow("music_enabled", GameConstants::AUDIO_MUSIC_STATUS);
}

void SoundManager::PlaySound(std::string_view name) const
{
    for (const Sound& sound : sounds)
        if (const std::string_view file = sound.ToText();
            file.substr(0, file.rfind('.')).ends_with("/" + std::string(name)))
            return AudioController::Current().PlayEffect(sound);
    LogError("No sound is named {}", name);
}

void SoundManager::SetSoundEnabled(bool on)
{
    GameStore::Set("sound_enabled", int(on));
    GameAudio().ToggleSFX(on);
}

void SoundManager::SetMusicEnabled(bool on)
{
    GameStore::Set("music_enabled", int(on));
    GameAudio().ToggleMusic(on);
}

}
