#pragma once
#include <cstdint>

namespace engine {

/// All times are in seconds. Game time is multiplied by Scale, so it stands still while that is 0. It advances by at
/// most MostInAFrame in each frame.
class Time {
public:
    static float Frame(); // since the last frame; 0 while game time stands still
    static double Now();  // since the start
    static double SinceSceneLoaded();

    static float UnscaledFrame();
    static double UnscaledNow();
    static double Real() { return UnscaledNow(); }
    static double Utc();             // since 1970
    static void SetUtc(double date); // for tests: from now on the date advances with the frames

    static uint64_t FrameNumber();
    static bool IsPhysicsStep(); // now inside one: Frame() then returns the step's length

    // A game may change these; they are restored when it ends.
    static inline float Scale = 1;
    static inline float PhysicsStep = 0.02f;
    static inline float MostInAFrame = 0.1f;
    static inline int FrameRate = 60; // frames a second; 60 is also the highest possible
};

}
