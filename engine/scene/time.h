#pragma once
#include <cstdint>

namespace engine {

/// All times are in seconds. Game time is real time multiplied by Scale, so it stands still while Scale is 0. After a
/// frame that took longer than MostInAFrame, game time advances as if the frame had taken MostInAFrame.
class Time {
public:
    static float Frame(); // game time since the last frame; 0 while game time stands still
    static double Now();  // game time since the app was started
    static double SinceSceneLoaded();

    // Real time. UnscaledFrame() counts from the last frame, UnscaledNow() and Real() from the start of the app.
    static float UnscaledFrame();
    static double UnscaledNow();
    static double Real() { return UnscaledNow(); }
    static double Utc();             // since 1970
    static void SetUtc(double date); // for tests: sets the clock that Utc() reads; it then advances with the frames

    static uint64_t FrameNumber();
    static bool IsPhysicsStep(); // true during a physics step; Frame() then returns the step's length

    // A game may change these; they are restored when it ends.
    static inline float Scale = 1;
    static inline float PhysicsStep = 0.02f;
    static inline float MostInAFrame = 0.1f;
    static inline int FrameRate = 60; // frames a second; 60 is also the highest possible
};

}
