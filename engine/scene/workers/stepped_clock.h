#pragma once

namespace engine {

/// The clock of the driver and of tests. It moves by one frame at a time, as fast as the machine can, and stands still
/// while requests and workers are under way: what happens doesn't depend on how quick the machine is.
class SteppedClock {
public:
    static void Step();
    static void Wait(double seconds);
    static double FrameTime();           // 1/60 s, unless a game asks for fewer frames or the device manages no more
    static inline int FramesAtMost = 60; // a second, that the device manages
    /// Looks at what is under way, before it may never come: 20 s, and longer on a busy machine, where each takes
    /// longer.
    static inline int Patience = 80'000;
};

}
