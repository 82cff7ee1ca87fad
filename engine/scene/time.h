#pragma once
#include <cstdint>

namespace engine {

/// Seconds. Game time is scaled, stands still at scale 0 and goes on by at most MostInAFrame a frame.
class Time {
public:
    static float Frame(); // since the last frame; 0 while game time stands still
    static double Now();  // since the start
    static double SinceSceneLoaded();

    static float UnscaledFrame();
    static double UnscaledNow();
    static double Real() { return UnscaledNow(); }
    static double Utc();             // since 1970
    static void SetUtc(double date); // for tests: from now on it goes on with the frames

    static uint64_t FrameNumber();
    static bool IsPhysicsStep(); // now inside one: Frame() then tells the step's length

    // A game may change these; its host puts them back.
    static inline float Scale = 1;
    static inline float PhysicsStep = 0.02f;
    static inline float MostInAFrame = 0.1f;
    static inline int FrameRate = 60; // never more
};

}
