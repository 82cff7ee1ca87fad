#pragma once
#include "engine/core.h"

namespace submarine_runner {

/// Base class of components that the level can pause while game time goes on.
class Pausable : public Component {
public:
    virtual void SetPauseState(bool state) { _paused = state; }

protected:
    /// Waits for so many seconds, without counting pauses. In each frame `step` gets the part that has passed, up to 1.
    Routine During(float seconds, Function<void(float)> step = {});
    bool _paused = false;

    DESCRIBE(Pausable, Component)
};

bool IsTutorialDone();

/// Shows or hides a part, with its collider and any trail or fire. The object itself stays on, to be used again.
void SetPresent(Object& part, bool isPresent);

}
