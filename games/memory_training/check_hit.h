#pragma once
#include "engine/scene/needed.h"
#include "games/memory_training/tiles.h"
#include "games/memory_training/turns.h"

namespace MemoryTrainingGame {

/// Runs the turns. In each turn, some tiles open for a moment. Then the child has to tap exactly these tiles.
class CheckHit final : public Component {
public:
    void Restart();
    int TilesLeft() const { return TurnPlan(numberOfWinning).TilesToFind() - count; }
    bool IsBetweenTurns() const { return _isBetweenTurns; }
    bool CanClick() const { return canClick; }

    Event<> LevelFailed, LevelCompleted;

private:
    void OnCreate() override;
    Routine RandomAppear();
    void OnTap(ChangePic& tile);
    Routine Score(Ref<ChangePic> tile);
    Routine NextTurn();
    Routine Die(Ref<ChangePic> wrong);
    int Side() const;

    Needed<SetUp> setUp;
    int numberOfWinning = 0; // turns in which the child found all tiles
    int count = 0;           // tiles found in this turn
    bool canClick = false, _isBetweenTurns = false;

    DESCRIBE(CheckHit, Component, setUp)
};

}
