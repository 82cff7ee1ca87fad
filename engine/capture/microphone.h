#pragma once
#include "engine/sound/clip.h"

namespace engine {

/// Records what the child says, one mono recording at a time. A sound file can stand in for the device: see UseFile, or
/// the environment variable MICROPHONE.
class Microphone {
public:
    /// Returns the names of the microphones. On a web page, the list is empty at first, as the browser takes a moment
    /// to find them.
    static std::vector<std::string> Devices();

    /// Listens for `mostSeconds` at most. Returns false if there is no microphone.
    static bool Begin(float mostSeconds, int rate = 44100);
    static void End(); // the recording stays until the next Begin
    static bool IsListening();

    static int Position(); // samples so far
    static Samples Recorded();
    static Samples Finish();               // ends the recording and returns it, without the copy that Recorded() makes
    static std::vector<int16_t> TakeNew(); // the samples since the last call

    static void UseFile(const std::string& soundFile); // an empty name: the device's microphone again
};

}
