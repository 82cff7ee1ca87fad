#pragma once
#include <vector>

namespace engine {

/// The device's loudspeakers. Without them (none there, or a clock that is stepped) the frame takes the samples, so
/// that every sound ends in time all the same.
class SoundCard {
public:
    static bool Open(); // no: there is none
    static void Close();
    static bool IsOpen();
    static bool IsWanted();         // somebody has opened it, though there may be none: the clock is real
    static void Pause(bool paused); // while the app is in the background

    static double SinceLastPiece(); // seconds since the card took samples: it takes them in pieces

    /// Without a card: the stereo samples of this frame, which nobody hears but tests.
    static const std::vector<float>& OfThisFrame();
};

}
