#include "games/memory_training/coins.h"
#include "engine/motion/tween.h"

namespace MemoryTrainingGame {

COMPONENT(CoinManager);
COMPONENT(CoinController);

void CoinManager::AddCoins(int count)
{
    GameStore::Set(Key, Coins() + count);
    CoinsUpdated.Raise(Coins());
}

void CoinController::OnStart() { Tween::MoveY(Owner(), Owner().Position()._y + 0.5f, 0.5f).ThereAndBack(-1); }

void CoinController::OnFrame() { Owner().SetRotation(TurnAround({0, 1, 0}, 180 * Time::Frame()) * Owner().Rotation()); }

Routine CoinController::GoUp()
{
    Tween::StopAll(Owner());
    co_await Tween::MoveY(Owner(), Owner().Position()._y + 10, 0.5f);
    Owner().SetParent(&CoinManager::instance()->Owner(), Keep::Local);
    Owner().SetWorldPosition({});
    Hide();
}

}
