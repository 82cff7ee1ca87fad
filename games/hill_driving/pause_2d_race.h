#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace hill_driving {

/// The menu during a run, and every way out of it.
class Pause_2DRace final : public Component {
public:
    void Pausing();
    void Resume();
    void Retry(); // back to the choice of car and road
    void Exit();  // leaves the game, and reports the result

private:
    Needed<Object> PauseMen;

    DESCRIBE(Pause_2DRace, Component, PauseMen, Pausing, Resume, Retry, Exit)
};

}
