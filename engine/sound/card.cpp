#include "card.h"
#include "engine/scene/frame.h"
#include "engine/scene/time.h"
#include "mixer.h"
#include <cmath>

namespace engine {

namespace {
std::vector<float> ofThisFrame;

void TakeSamplesByTheFrame()
{
    static double rest = 0; // the part of a sample that the last frames have left over
    rest += double(Time::UnscaledFrame()) * MixRate;
    const int count = int(std::lround(rest));
    rest -= count;
    ofThisFrame.resize(size_t(count) * 2);
    Mixer::Mix(ofThisFrame.data(), count, Mixer::Clock::Frame);
}

void GoOn()
{
    if (!SoundCard::IsOpen())
        TakeSamplesByTheFrame();
    Mixer::NoteEnds();
}

FramePart goOn{Phase::Input, 0, &GoOn};
FramePart reportEnds{Phase::Due, 30, &Mixer::ReportEnds};
}

const std::vector<float>& SoundCard::OfThisFrame() { return ofThisFrame; }

}
