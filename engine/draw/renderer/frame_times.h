#pragma once
#include <string>
#include <vector>

namespace engine {

/// As long as a FrameTimes exists, it measures the app's own work in every frame. This includes making the lists of
/// what the graphics card has to draw, even if the window is invisible. The work of the card's driver isn't included.
/// On a desktop, only the processor time of this thread counts, so other programs don't change the result.
class FrameTimes {
public:
    FrameTimes();
    ~FrameTimes();
    FrameTimes(const FrameTimes&) = delete;

    // In milliseconds; 0 before the first frame.
    double Mean() const; // exact even if the clock is coarse, as in a web page
    double Median() const { return Below(0.5); }
    double Slowest() const { return Below(1); }
    /// Returns the time within which this part of the frames was done: Below(0.9) is for the quickest 90 %.
    double Below(double partOfFrames) const;

    std::string Report() const; // one line, which also tells the number of draw calls
    static double Worked();     // processor time of this thread so far, in milliseconds

private:
    friend struct FrameWatch;
    std::vector<double> _times, _drawCalls;
    int _drawn = 0;
};

/// Marks the time in which the driver of the graphics card works. FrameTimes doesn't count this time. Create a
/// FrameTimesPause before you send a picture to the card or make a screenshot, and keep it until that is done.
class FrameTimesPause {
public:
    FrameTimesPause();
    ~FrameTimesPause();
    FrameTimesPause(const FrameTimesPause&) = delete;
};

}
