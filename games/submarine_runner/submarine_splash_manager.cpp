#include "engine/ui/input.h"
#include "games/host/game_launcher.h"

namespace submarine_runner {

class SubmarineSplashManager final : public GameLauncher {
    LaunchRules Rules() const override { return {._prefix = "SM", ._firstInput = FirstInput::Touch}; }

    void OnClickStart() override
    {
        GameLauncher::OnClickStart();
        Input::AllowSeveralTouches(true); // one finger steers, another fires a power-up
    }

    DESCRIBE(SubmarineSplashManager, GameLauncher)
};
COMPONENT(SubmarineSplashManager);

}
