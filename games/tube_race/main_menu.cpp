#include "engine/motion/animator.h"
#include "engine/scene/needed.h"
#include "engine/sound/sound_group.h"
#include "engine/ui/input.h"
#include "games/host/store/game_store.h"

namespace tube_race {

/// A curtain that a press lifts, with a button that mutes all sound.
class MainMenu final : public Component {
public:
    void StartGame() { _animator->SetTrigger("Start"); }

    void Mute()
    {
        GameStore::Set(Muted, int(!GameStore::GetInt(Muted)));
        OnStart();
    }

private:
    static constexpr std::string_view Muted = "Audio";

    void OnStart() override
    {
        _muteButtonLine->SetShown(GameStore::GetInt(Muted) != 0);
        SetVolume(_muteButtonLine->IsOn() ? 0 : 1);
    }

    void OnDestroy() override { SetVolume(1); }

    void OnFrame() override
    {
        if (Input::WentDown(Key::Enter) || (Input::Pointer()._wentDown && !Input::IsOverUi()))
            StartGame();
    }

    static void SetVolume(float volume)
    {
        for (SoundGroup& group : All<SoundGroup>())
            group.SetVolume(volume);
    }

    Needed<Animator> _animator;
    Needed<Object> _muteButtonLine;

    DESCRIBE(MainMenu, Component, _animator, _muteButtonLine, StartGame, Mute)
};

COMPONENT(MainMenu);

}
