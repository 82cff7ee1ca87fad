#include "games/host/launchers/launchers.h"

COMPONENT(MTPMainmenu);
COMPONENT(HillDrivingMenu);

void HillDrivingMenu::OnStart()
{
    instance = this;
    GameLauncher::OnStart();
}
