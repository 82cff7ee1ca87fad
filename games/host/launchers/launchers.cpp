#include "games/host/launchers/launchers.h"
#include "engine/ui/input.h"

COMPONENT(MTPMainmenu);
COMPONENT(HillDrivingMenu);

void HillDrivingMenu::OnStart()
{
    instance = this;
    Input::AllowSeveralTouches(true); // gas and brake
    GameLauncher::OnStart();
}
