#include "games/hill_driving/pause_2d_race.h"
#include "games/hill_driving/game_2d_car_manager.h"
#include "games/hill_driving/menu_tools.h"
#include "games/host/store/game_constants.h"

namespace hill_driving {

COMPONENT(Pause_2DRace);

void Pause_2DRace::Pausing()
{
    if (Time::Scale == 0)
        return;
    Time::Scale = 0;
    PauseMen->Show();
}

void Pause_2DRace::Resume()
{
    Time::Scale = 1;
    PauseMen->Hide();
}

void Pause_2DRace::Retry()
{
    Game2DCarManager::Instance->Started = false;
    if (Object* player = FindTagged("Player"))
        player->Parent()->Destroy();
    FirstInScene<MenuTools>()->StartAgain();
}

void Pause_2DRace::Exit() { FirstInScene<MenuTools>()->CloseGame(); }

}
