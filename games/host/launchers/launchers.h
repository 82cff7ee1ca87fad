#pragma once
#include "games/host/launchers/game_launcher.h"

// The launchers that are told apart by their rules alone.

class MTPMainmenu final : public GameLauncher {
    DESCRIBE(MTPMainmenu, GameLauncher)
};

class HillDrivingMenu final : public GameLauncher {
public:
    static inline Ref<HillDrivingMenu> instance;

private:
    void OnStart() override;
    DESCRIBE(HillDrivingMenu, GameLauncher)
};
