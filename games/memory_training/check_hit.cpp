#include "games/memory_training/check_hit.h"
#include "core/extensions/collections.h"
#include "engine/motion/animation.h"
#include "engine/scene/tried.h"
#include "games/kit/meters.h"
#include "games/kit/score_manager.h"
#include "games/memory_training/memory_game_manager.h"
#include <algorithm>

namespace MemoryTrainingGame {

COMPONENT(CheckHit);

void CheckHit::OnCreate()
{
    setUp->Tapped.Add(this, [this](ChangePic& tile) { OnTap(tile); });
}

int CheckHit::Side() const
{
    return TurnPlan(numberOfWinning).Side(int(BaseGameBehaviour::Running()->_difficultyLevel));
}

void CheckHit::Restart()
{
    StopAll();
    numberOfWinning = count = 0;
    canClick = false;
    setUp->Reset(Side());
    Start(RandomAppear());
}

Routine CheckHit::RandomAppear()
{
    _isBetweenTurns = false;
    co_await Seconds(Manager().appearAfter);
    std::vector<Ref<ChangePic>> picked = setUp->tempObject;
    Shuffle(picked);
    picked.resize(std::min(picked.size(), size_t(TilesLeft())));
    for (const Ref<ChangePic>& tile : picked) {
        tile->isPicked = true;
        tile->Start(tile->Flash());
    }
    AudioController::Current().PlayPowerUp();
    co_await Seconds(Manager().changePicAfter + 0.1f);
    canClick = true;
}

void CheckHit::OnTap(ChangePic& tile)
{
    if (!canClick || tile.isHit)
        return;
    if (!tile.isPicked) {
        Start(Die(&tile));
        return;
    }
    Start(Score(&tile));
    if (TilesLeft() == 0)
        Start(NextTurn());
}

Routine CheckHit::Score(Ref<ChangePic> tile)
{
    ++count;
    tile->isHit = true;
    tile->Open();
    Burst("Stars", tile->Owner(), 1.6f);
    co_await Tried(tile->Pop());
    Manager().Sounds().PlaySound(Manager().Sounds().correct);
    GameKit::ScoreManager::instance()->AddScore();
}

Routine CheckHit::NextTurn()
{
    canClick = false;
    _isBetweenTurns = true;
    count = 0;
    ++numberOfWinning;
    After(Manager().instantiateObjectAfter, [this] { setUp->Grow(Side()); });

    co_await Seconds(Manager().resetLevel);
    for (const Ref<ChangePic>& tile : setUp->tempObject) {
        tile->isPicked = tile->isHit = false;
        tile->Close();
    }
    LevelCompleted.Raise();
    Manager().Sounds().PlaySound(Manager().Sounds().levelComplete);
    co_await setUp->Slide(Manager().disappearTime);
    co_await RandomAppear();
}

Routine CheckHit::Die(Ref<ChangePic> wrong)
{
    canClick = false;
    setUp->Get<Animation>()->PlayClip("Shaking");
    co_await Tried(wrong->Pop());
    Manager().Sounds().PlaySound(Manager().Sounds().wrong);
    wrong->MarkWrong();
    co_await Seconds(0.1f);
    for (const Ref<ChangePic>& tile : setUp->tempObject)
        if (tile->isPicked)
            tile->Start(tile->Reveal());
    co_await Seconds(0.8f);
    LevelFailed.Raise();
}

}
