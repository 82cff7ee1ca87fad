#pragma once
#include "games/host/game_launcher.h"

namespace hill_driving {

/// Starts the game: shows the splash screen, whose button leads to the choice of car and road.
class HillDrivingMenu final : public GameLauncher {
public:
    static inline Ref<HillDrivingMenu> instance;

private:
    LaunchRules Rules() const override { return {._prefix = "U2D", ._firstInput = FirstInput::Touch}; }
    void OnStart() override;

    DESCRIBE(HillDrivingMenu, GameLauncher)
};

}
