#include "games/host/game_launcher.h"

namespace make_ten {

/// Begins with the splash, whose button leads to the board.
class MTPMainmenu final : public GameLauncher {
    LaunchRules Rules() const override { return {._prefix = "MTP", ._firstInput = FirstInput::Touch}; }

    DESCRIBE(MTPMainmenu, GameLauncher)
};

COMPONENT(MTPMainmenu);

}
