#include "games/host/game_launcher.h"

namespace submarine_runner {

class SubmarineSplashManager final : public GameLauncher {
    LaunchRules Rules() const override { return {._prefix = "SM", ._firstInput = FirstInput::Touch}; }

    DESCRIBE(SubmarineSplashManager, GameLauncher)
};
COMPONENT(SubmarineSplashManager);

}
