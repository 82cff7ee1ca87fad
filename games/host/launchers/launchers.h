#pragma once
#include "games/host/launchers/game_launcher.h"

// The launchers of the games that are there. Those of further games lie with their games; their rules are in the table.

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
