#pragma once
#include "engine/ui/devices/steps.h"

namespace engine {

/// Finds out which touch on the screen is the finger that the child means to use, and which come only from the rest of
/// the hand. Internals of input; others never include this.
struct WholeHand {
    static void BeginFrame();           // forgets touches that ended in the last frame
    static bool Take(const Step& step); // false if the step has to wait for the next frame
    static void Choose();               // call after all steps: decides which touch is the finger now
    static void TakeAway();             // as if all touches had been lifted without a tap
    static void Reset();
};

}
