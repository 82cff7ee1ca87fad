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

/// Switches a part's picture and collider on or off, and a pickup's trail or a torpedo's fire. The object is reused.
void SetPresent(Object& part, bool isPresent);

}
