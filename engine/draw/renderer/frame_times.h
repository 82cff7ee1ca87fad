#pragma once
#include <string>
#include <vector>

namespace engine {

/// While one lives it takes down the app's own work in every frame, with the finished lists for the graphics card, also
/// where nothing is shown, and without the card's own where something is. That is this thread's time on the processor:
/// other programs don't add to it.
class FrameTimes {
public:
    FrameTimes();
    ~FrameTimes();
    FrameTimes(const FrameTimes&) = delete;

    // In milliseconds; 0 before the first frame.
    double Mean() const; // right also where the clock is coarse, as in a web page
    double Median() const { return Below(0.5); }
    double Slowest() const { return Below(1); }
    double Below(double partOfFrames) const;

    std::string Report() const; // one line, with the draw calls
    static double Worked();     // this thread since it began, in milliseconds

private:
    friend struct FrameWatch;
    std::vector<double> _times, _drawCalls;
    int _drawn = 0;
};

/// While one lives the graphics card's driver works, and that isn't counted: it takes a new picture, or makes a photo.
/// Without a window it even starts only then.
class CardsTime {
public:
    CardsTime();
    ~CardsTime();
    CardsTime(const CardsTime&) = delete;
};

}
