#include "games/hill_driving/hill_driving_menu.h"

namespace hill_driving {

COMPONENT(HillDrivingMenu);

void HillDrivingMenu::OnStart()
{
    instance = this;
    GameLauncher::OnStart();
}

}
