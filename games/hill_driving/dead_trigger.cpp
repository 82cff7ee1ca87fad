#include "games/hill_driving/dead_trigger.h"
#include "games/hill_driving/game_2d_car_manager.h"
#include "games/kit/named.h"

namespace hill_driving {

COMPONENT(DeadTrigger);
COMPONENT(FinishTrigger);

bool DeadTrigger::IsGround(const Contact& contact) { return GameKit::IsNamed(contact, "Terrain Level"); }

void DeadTrigger::HearTriggerEnter(const Contact& contact)
{
    Game2DCarManager* run = Game2DCarManager::Instance.Get();
    if (!run || !IsGround(contact) || ++_touched > 1)
        return;
    run->isDead = true;
    run->StartDead();
}

void DeadTrigger::HearTriggerLeave(const Contact& contact)
{
    Game2DCarManager* run = Game2DCarManager::Instance.Get();
    if (run && IsGround(contact) && --_touched == 0)
        run->isDead = false;
}

void FinishTrigger::HearTriggerEnter(const Contact& contact)
{
    if (contact._tag == Name("Player"))
        finishMenu->Show();
}

}
