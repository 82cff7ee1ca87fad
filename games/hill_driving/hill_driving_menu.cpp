#include "games/hill_driving/hill_driving_menu.h"
#include "engine/ui/input.h"

namespace hill_driving {

COMPONENT(HillDrivingMenu);

void HillDrivingMenu::OnStart()
{
    instance = this;
    Input::AllowSeveralTouches(true); // gas and brake
    GameLauncher::OnStart();
}

}
