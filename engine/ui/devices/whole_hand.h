#pragma once
#include "engine/ui/devices/steps.h"

namespace engine {

/// Which of the touches on the glass is the finger that is meant. The inside of input; others never include this.
struct WholeHand {
    static void BeginFrame();           // what ended in the last one goes
    static bool Take(const Step& step); // no: it has to wait for the next frame
    static void Choose();               // all steps are taken: does one that has waited count now?
    static void TakeAway();             // as if everything had been lifted, and nothing tapped
    static void Reset();
};

}
