#pragma once
#include <vector>

namespace engine {

/// Plays the mixer's sound on the device's loudspeakers. Sometimes that isn't possible: in most tests, for example, or
/// before a browser allows sound. The mixer then still runs, once a frame, so that all sounds end in time.
class SoundCard {
public:
    static bool Open(); // false: there are no loudspeakers
    static void Close();
    static bool IsOpen();
    static bool WasOpened();        // true after Open(), even if it failed; most tests never call Open()
    static void Pause(bool paused); // while the app is in the background

    static double SinceLastPiece(); // seconds since the card last took a piece of sound from the mixer

    /// Without a card: the stereo samples of this frame, which only tests listen to.
    static const std::vector<float>& OfThisFrame();
};

}
