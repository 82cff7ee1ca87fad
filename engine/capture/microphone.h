#pragma once
#include "engine/sound/clip.h"

namespace engine {

/// What the child says. One recording at a time, mono.
/// A sound file can speak in place of the device: UseFile, or the environment's MICROPHONE.
class Microphone {
public:
    static std::vector<std::string> Devices(); // their names; none at first, on some devices

    /// Listens for at most so many seconds. No: there is nothing to listen with.
    static bool Begin(float mostSeconds, int rate = 44100);
    static void End(); // what was recorded stays until the next beginning
    static bool IsListening();

    static int Position(); // samples so far
    static Samples Recorded();
    static Samples Finish();               // ends, and hands all of it over: minutes take too long to copy
    static std::vector<int16_t> TakeNew(); // those since the last call

    static void UseFile(const std::string& soundFile); // none: the device again
};

}
