#include "microphone.h"
#include "engine/scene/frame.h"
#include "engine/scene/ornaments.h"
#include "engine/scene/time.h"
#include "sound_inlet.h"
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <mutex>
#include <utility>

namespace engine {

namespace {
std::mutex lock; // the device has a thread of its own
Samples recorded;
size_t most = 0;
size_t taken = 0;
bool listening = false;

bool usesDevice = false;
Clip file;
double fileAt = 0; // seconds

/// Decodes the file at once, or the first frame of a recording would wait for that.
Clip Ready(const std::string& soundFile)
{
    Clip clip = Clip::FromFile(soundFile);
    (void)clip.GetSamples();
    return clip;
}

Clip& File()
{
    static const bool isLookedFor = [] {
        if (const char* path = std::getenv("MICROPHONE"))
            file = Ready(path);
        return true;
    }();
    (void)isLookedFor;
    return file;
}

void Hear(const int16_t* samples, size_t count)
{
    const std::lock_guard guard(lock);
    const size_t room = most - std::min(most, recorded._values.size());
    recorded._values.insert(recorded._values.end(), samples, samples + std::min(count, room));
}

/// Hears the file's next piece, at the wanted rate, and silence after its end.
void HearFile()
{
    if (!listening || usesDevice || !File())
        return;
    const auto clip = File().GetSamples();
    const double to = fileAt + double(Time::UnscaledFrame());
    const auto place = [](double seconds) { return long(std::lround(seconds * recorded._rate)); };
    std::vector<int16_t> piece;
    for (long i = place(fileAt); i < place(to); ++i) {
        const size_t at = clip ? size_t(double(i) * clip->_rate / recorded._rate) : 0;
        piece.push_back(clip && at < clip->Count() ? clip->_values[at * size_t(clip->_channels)] : 0);
    }
    fileAt = to;
    Hear(piece.data(), piece.size());
}
const FramePart hearFile{Phase::Input, 1, &HearFile};

void NoteSpeaker()
{
    if (listening)
        Ornaments::KeepSmooth(1);
}
const FramePart noteSpeaker{Phase::Input, 0, &NoteSpeaker};
}

std::vector<std::string> Microphone::Devices()
{
    if (File())
        return {"File"};
    return SoundInlet::Devices();
}

bool Microphone::Begin(float mostSeconds, int rate)
{
    End();
    recorded = {rate, 1, {}};
    most = size_t(mostSeconds * float(rate));
    recorded._values.reserve(most); // growing would copy it all
    taken = 0;
    fileAt = 0;
    usesDevice = !File() && SoundInlet::Open(rate, &Hear);
    listening = usesDevice || File();
    return listening;
}

void Microphone::End()
{
    if (std::exchange(usesDevice, false))
        SoundInlet::Close();
    listening = false;
}
bool Microphone::IsListening() { return listening; }

int Microphone::Position()
{
    const std::lock_guard guard(lock);
    return int(recorded._values.size());
}
Samples Microphone::Recorded()
{
    const std::lock_guard guard(lock);
    return recorded;
}
Samples Microphone::Finish()
{
    End();
    taken = 0;
    return std::exchange(recorded, {});
}
std::vector<int16_t> Microphone::TakeNew()
{
    const std::lock_guard guard(lock);
    const size_t from = std::exchange(taken, recorded._values.size());
    return {recorded._values.begin() + ptrdiff_t(from), recorded._values.end()};
}

void Microphone::UseFile(const std::string& soundFile) { File() = soundFile.empty() ? Clip() : Ready(soundFile); }

}
