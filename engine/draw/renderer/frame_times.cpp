#include "frame_times.h"
#include "engine/draw/window.h"
#include "engine/scene/frame.h"
#include "engine/scene/screen.h"
#include "stage.h"
#include <algorithm>
#include <climits>
#include <ctime>
#include <fmt/format.h>
#include <numeric>

namespace engine {

double FrameTimes::Worked()
{
    timespec now{};
    if (clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now))
        clock_gettime(CLOCK_MONOTONIC, &now); // the only clock in a web page
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

struct FrameWatch {
    static void Begin()
    {
        if (_taking)
            _begun = FrameTimes::Worked();
    }
    /// Returns whether anything looks different.
    static bool MakeLists()
    {
        const bool changed = Stage::Update(Point{Screen::Width(), Screen::Height()} * Screen::PixelsInAUnit(), false);
        if (changed && Window::IsVisible())
            Stage::Redraw(); // Update() reports each change only once, but the window must still draw this one
        return changed;
    }
    static void CountLists()
    {
        if (_taking) {
            _taking->_drawn += MakeLists();
            _taking->_drawCalls.push_back(Stage::DrawCalls());
        }
        Stop(); // drawing isn't counted
    }
    static void Stop()
    {
        if (!_stops++)
            _stopped = FrameTimes::Worked();
    }
    static void GoOn()
    {
        if (!--_stops && _begun > 0)
            _begun += FrameTimes::Worked() - _stopped;
    }
    static void End()
    {
        if (_taking && _begun > 0)
            _taking->_times.push_back(FrameTimes::Worked() - _begun);
        _begun = 0;
    }
    static inline FrameTimes* _taking = nullptr;
    static inline double _begun = 0, _stopped = 0;
    static inline int _stops = 0; // nested calls
};
static const FramePart beginning{Phase::Input, INT_MIN, &FrameWatch::Begin};
static const FramePart listing{Phase::Draw, -1, &FrameWatch::CountLists};
static const FramePart drawn{Phase::Draw, 1, &FrameWatch::GoOn};
static const FramePart ending{Phase::Over, INT_MAX, &FrameWatch::End};

FrameTimesPause::FrameTimesPause() { FrameWatch::Stop(); }
FrameTimesPause::~FrameTimesPause() { FrameWatch::GoOn(); }

FrameTimes::FrameTimes()
{
    FrameWatch::MakeLists(); // otherwise the first frame's time would include what is already on the screen
    FrameWatch::_taking = this;
}
FrameTimes::~FrameTimes()
{
    if (FrameWatch::_taking == this)
        FrameWatch::_taking = nullptr;
}

static double ValueAt(double part, std::vector<double> values)
{
    std::sort(values.begin(), values.end());
    return values.empty() ? 0 : values[size_t(part * double(values.size() - 1))];
}

double FrameTimes::Mean() const
{
    return _times.empty() ? 0 : std::accumulate(_times.begin(), _times.end(), 0.0) / double(_times.size());
}
double FrameTimes::Below(double partOfFrames) const { return ValueAt(partOfFrames, _times); }

std::string FrameTimes::Report() const
{
    return fmt::format(
        "{} frames, {} of them drawn: mean {:.3f} ms, median {:.2f} ms, 99 of 100 below {:.2f} ms, slowest {:.2f} ms; "
        "draw calls: median {}, most {}",
        _times.size(), _drawn, Mean(), Median(), Below(0.99), Slowest(), ValueAt(0.5, _drawCalls),
        ValueAt(1, _drawCalls));
}

}
