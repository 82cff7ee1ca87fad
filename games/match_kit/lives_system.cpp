#include "games/match_kit/lives_system.h"
#include "games/host/store/game_store.h"
#include "games/host/store/waits.h"
#include <algorithm>

namespace match_kit {

COMPONENT(LivesSystem);

constexpr std::string_view LivesKey = "num_lives", DueKey = "next_life_time";

int LivesSystem::Lives() { return GameStore::GetInt(LivesKey); }

void LivesSystem::SetUp(int maxLives, int timeToNextLife)
{
    _most = maxLives;
    _period = std::max(1, timeToNextLife);
    if (!GameStore::Has(LivesKey))
        GameStore::Set(LivesKey, _most);
    CheckLives();
    StopAll();
    Every(1, [this] { CheckLives(); });
}

void LivesSystem::CheckLives()
{
    if (Lives() >= _most)
        return;
    if (const int left = Waits::SecondsLeft(DueKey, _period))
        return onCountdownUpdated.Raise(left, Lives());
    const int late = Waits::SecondsSince(DueKey);
    GameStore::Set(LivesKey, std::min(_most, Lives() + 1 + late / _period));
    Waits::Begin(DueKey, _period - late % _period);
    onCountdownFinished.Raise(Lives());
}

void LivesSystem::AddLife() { GameStore::Set(LivesKey, std::min(_most, Lives() + 1)); }

void LivesSystem::RemoveLife()
{
    if (Lives() >= _most)
        Waits::Begin(DueKey, _period);
    GameStore::Set(LivesKey, std::max(0, Lives() - 1));
}

void LivesSystem::OnQuit()
{
    if (FindObject(_playScreen.Text()))
        RemoveLife();
}

}
