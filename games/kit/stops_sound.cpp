#include "content/engines/mini_game_handler.h"
#include "engine/sound/sound_group.h"
#include "games/host/sound/mini_game_audio_manager.h"

/// The game is silent while this shows, whatever the child's switches say.
class StopsSound final : public Component {
    void OnEnable() override { SetVolume(0); }
    void OnDisable() override { SetVolume(1); }

    static void SetVolume(float volume)
    {
        if (const MiniGameAudioManager* audio = MiniGameAudioManager::instance())
            audio->Get<SoundGroup>()->SetVolume(volume);
        if (const MiniGameHandler* host = MiniGameHandler::instance())
            if (auto* speakers = host->Get<SoundGroup>())
                speakers->SetVolume(volume);
    }

    DESCRIBE(StopsSound, Component)
};

COMPONENT(StopsSound);
