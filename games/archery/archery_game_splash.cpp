#include "games/host/game_launcher.h"

namespace archery {

class ArcheryGameSplash final : public GameLauncher {
    LaunchRules Rules() const override { return {._prefix = "ARC", ._highscoreIsCoins = true}; }
    void OnPerssStart() { OnClickStart(); }

    DESCRIBE(ArcheryGameSplash, GameLauncher, OnPerssStart)
};
COMPONENT(ArcheryGameSplash);

}
