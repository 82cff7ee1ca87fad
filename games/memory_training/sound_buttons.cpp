#include "games/memory_training/memory_game_manager.h"

namespace MemoryTrainingGame {

/// Lets a menu turn sound and music on and off. `_soundOn` is shown while the sound is on, and `_soundOff` while it is
/// off. The buttons for music work in the same way.
class SoundButtons final : public Component {
    void OnStart() override
    {
        Manager().Sounds().MuteStatusChanged.Add(this, [this](bool) { UpdateMuteButtons(); });
        Manager().Sounds().MusicStatusChanged.Add(this, [this](bool) { UpdateMusicButtons(); });
        UpdateMuteButtons();
        UpdateMusicButtons();
    }
    void ToggleSound() { Manager().Sounds().ToggleMute(); }
    void ToggleMusic() { Manager().Sounds().ToggleMusic(); }
    void UpdateMuteButtons()
    {
        _soundOff->SetShown(Manager().Sounds().IsMuted());
        _soundOn->SetShown(!_soundOff->IsOn());
    }
    void UpdateMusicButtons()
    {
        _musicOff->SetShown(Manager().Sounds().IsMusicOff());
        _musicOn->SetShown(!_musicOff->IsOn());
    }

    Ref<Object> _soundOn, _soundOff, _musicOn, _musicOff;

    DESCRIBE(SoundButtons, Component, _soundOn, _soundOff, _musicOn, _musicOff, ToggleSound, ToggleMusic)
};

COMPONENT(SoundButtons);

}
