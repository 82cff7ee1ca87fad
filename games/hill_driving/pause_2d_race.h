#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace hill_driving {

/// The pause menu. Its buttons go on with the run, begin another one, or leave the game.
class Pause_2DRace final : public Component {
public:
    void Pausing();
    void Resume();
    void Retry(); // ends the run, and goes back to the choice of car and road
    void Exit();  // leaves the game, and reports the result

private:
    Needed<Object> PauseMen;

    DESCRIBE(Pause_2DRace, Component, PauseMen, Pausing, Resume, Retry, Exit)
};

}
