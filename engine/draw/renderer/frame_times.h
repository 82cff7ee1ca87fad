#pragma once
#include <string>
#include <vector>

namespace engine {

/// As long as a FrameTimes exists, it measures the app's own work in every frame. That includes making the lists for
/// the graphics card, even without a visible window, but not the work of the card's driver. Only this thread's
/// processor time counts: other programs don't add to it.
class FrameTimes {
public:
    FrameTimes();
    ~FrameTimes();
    FrameTimes(const FrameTimes&) = delete;

    // In milliseconds; 0 before the first frame.
    double Mean() const; // right even where the clock is coarse, as in a web page
    double Median() const { return Below(0.5); }
    double Slowest() const { return Below(1); }
    double Below(double partOfFrames) const;

    std::string Report() const; // one line, with the draw calls
    static double Worked();     // processor time of this thread so far, in milliseconds

private:
    friend struct FrameWatch;
    std::vector<double> _times, _drawCalls;
    int _drawn = 0;
};

/// As long as a CardsTime exists, FrameTimes doesn't count. Keep one while the graphics card's driver works, as for a
/// new picture or a screenshot. Without a visible window, the driver does all its work at such moments.
class CardsTime {
public:
    CardsTime();
    ~CardsTime();
    CardsTime(const CardsTime&) = delete;
};

}
