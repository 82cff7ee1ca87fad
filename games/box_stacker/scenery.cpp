#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/pointer.h"
#include "games/host/sound/audio_controller.h"
#include "games/host/store/game_constants.h"

namespace BoxStacker {

/// Drifts across the sky, again and again.
class Cloud final : public Component {
    void OnStart() override { Drift(); }
    void Drift()
    {
        Owner().SetPosition({float(startpoint), Owner().Position()._y, 1});
        Tween::MoveX(Owner(), float(endpoint), float(Random::Whole(20, 35))).Ease(Ease::Linear).Then([this] {
            Drift();
        });
    }

    int startpoint = 0, endpoint = 0;

    DESCRIBE(Cloud, Component, startpoint, endpoint)
};

/// Switches the child's music and sounds on or off together. While the button is pressed, it shows `soundIn` or
/// `muteIn`.
class MuteButton final : public Component, public HearsDown, public HearsUp {
    static bool IsSounding() { return Utilities::GetIntPrefData(GameConstants::AUDIO_SFX_STATUS); }
    void Toggle()
    {
        const bool isOn = !IsSounding();
        GameAudio().ToggleMusic(isOn);
        GameAudio().ToggleSFX(isOn);
    }
    void HearDown(const PointerEvent&) override { _isIn = true; }
    void HearUp(const PointerEvent&) override { _isIn = false; }
    void OnFrame() override // the settings can switch them too
    {
        Get<Image>()->SetPicture(IsSounding() ? (_isIn ? soundIn : soundOut) : (_isIn ? muteIn : muteOut));
    }

    Picture soundOut, soundIn, muteOut, muteIn;
    bool _isIn = false;

    DESCRIBE(MuteButton, Component, soundOut, soundIn, muteOut, muteIn, Toggle)
};

COMPONENT(Cloud);
COMPONENT(MuteButton);

}
