#include "games/host/sound/mini_game_audio_manager.h"

/// The game is silent while this shows, whatever the child's switches say.
class StopsSound final : public Component {
    void OnEnable() override { SetGameVolume(0); }
    void OnDisable() override { SetGameVolume(1); }

    DESCRIBE(StopsSound, Component)
};

COMPONENT(StopsSound);
