#pragma once
#include "engine/core.h"

namespace submarine_runner {

/// Base of what the level can pause while game time goes on.
class Pausable : public Component {
public:
    virtual void SetPauseState(bool state) { _paused = state; }

protected:
    /// Waits for so many seconds without pause, and tells each frame's part of them, up to 1.
    Routine During(float seconds, Function<void(float)> step = {});
    bool _paused = false;

    DESCRIBE(Pausable, Component)
};

bool IsTutorialDone();

/// Its picture and its collider, with a pickup's trail or a torpedo's fire. The object itself stays for the next time.
void SetPresent(Object& part, bool isPresent);

}
