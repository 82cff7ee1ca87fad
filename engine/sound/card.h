#pragma once
#include <vector>

namespace engine {

/// The device's loudspeakers, which take the mixer's samples. Where there are none, or tests step the clock, each frame
/// takes samples in their place, so that every sound still ends in time.
class SoundCard {
public:
    static bool Open(); // false: there are no loudspeakers
    static void Close();
    static bool IsOpen();
    static bool WasOpened();        // whether Open() was called, even if it failed; if not, a test steps the clock
    static void Pause(bool paused); // while the app is in the background

    static double SinceLastPiece(); // seconds since the card last took samples, which it does in pieces

    /// Without a card: the stereo samples of this frame, which only tests listen to.
    static const std::vector<float>& OfThisFrame();
};

}
