#pragma once
#include "engine/core.h"

namespace submarine_runner {

/// Base class of components that the level can pause while game time goes on.
class Pausable : public Component {
public:
    virtual void SetPauseState(bool state) { _paused = state; }

protected:
    /// Waits for this many seconds, without counting pauses. In each frame, it calls `step` with the part of the time
    /// that has passed, from 0 to 1.
    Routine During(float seconds, Function<void(float)> step = {});
    bool _paused = false;

    DESCRIBE(Pausable, Component)
};

bool IsTutorialDone();

/// Makes an object, such as a coin or a torpedo, appear or disappear. The object itself isn't hidden, only its picture,
/// its collider, its trail and its fire.
void SetPresent(Object& part, bool isPresent);

}
