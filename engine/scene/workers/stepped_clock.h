#pragma once

namespace engine {

/// The clock of tests and of the test driver (tests/driver/). It runs one frame after the other, as fast as the machine
/// can. Before each frame it waits until all requests and workers have ended. This way, a test has the same result on
/// fast and slow machines.
class SteppedClock {
public:
    static void Step();
    static void Wait(double seconds);
    /// 1/60 s, or more if a game asks for fewer frames a second or the simulated device is too slow for 60.
    static double FrameTime();
    static inline int FramesAtMost = 60; // how many frames a second the simulated device manages
    /// Limits how long a step waits for requests and workers. It is the number of times that the step checks whether
    /// they have ended. 80,000 checks take 20 s, and longer on a busy machine.
    static inline int Patience = 80'000;
};

}
