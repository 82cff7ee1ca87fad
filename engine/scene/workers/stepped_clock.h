#pragma once

namespace engine {

/// The clock of tests and of the test driver (tests/driver/). It moves by one frame at a time, as fast as the machine
/// can, and stands still while requests and workers are under way, so that what happens doesn't depend on how quick the
/// machine is.
class SteppedClock {
public:
    static void Step();
    static void Wait(double seconds);
    /// 1/60 s, or more if a game asks for fewer frames a second or the simulated device is too slow for 60.
    static double FrameTime();
    static inline int FramesAtMost = 60; // how many frames a second the simulated device manages
    /// How many times a step checks whether all requests and workers have ended, before it goes on without them. All
    /// these checks take 20 s, and longer on a busy machine.
    static inline int Patience = 80'000;
};

}
