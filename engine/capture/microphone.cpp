#include "microphone.h"
#include "engine/scene/frame.h"
#include "engine/scene/time.h"
#include <SDL2/SDL.h>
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

SDL_AudioDeviceID device = 0;
Clip file;
double fileAt = 0; // seconds

Clip& File()
{
    static const bool isLookedFor = [] {
        if (const char* path = std::getenv("MICROPHONE"))
            file = Clip::FromFile(path);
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

/// The file's next piece, at the wanted rate. Silence after its end.
void HearFile()
{
    if (!listening || device || !File())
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
}

std::vector<std::string> Microphone::Devices()
{
    if (File())
        return {"File"};
    std::vector<std::string> names;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0)
        for (int i = 0; i < SDL_GetNumAudioDevices(1); ++i)
            names.emplace_back(SDL_GetAudioDeviceName(i, 1));
    return names;
}

bool Microphone::Begin(float mostSeconds, int rate)
{
    End();
    recorded = {rate, 1, {}};
    most = size_t(mostSeconds * float(rate));
    recorded._values.reserve(most); // growing would copy it all
    taken = 0;
    fileAt = 0;
    if (!File()) {
        SDL_AudioSpec wanted{};
        wanted.freq = rate;
        wanted.format = AUDIO_S16SYS;
        wanted.channels = 1;
        wanted.samples = 1024;
        wanted.callback = [](void*, uint8_t* bytes, int count) {
            Hear(reinterpret_cast<const int16_t*>(bytes), size_t(count) / sizeof(int16_t));
        };
        // The list of devices can't be trusted, neither when it is empty nor when it isn't.
        if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0)
            device = SDL_OpenAudioDevice(nullptr, 1, &wanted, nullptr, 0);
        if (!device)
            return false;
        SDL_PauseAudioDevice(device, 0);
    }
    listening = true;
    return true;
}

void Microphone::End()
{
    if (device)
        SDL_CloseAudioDevice(device);
    device = 0;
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

void Microphone::UseFile(const std::string& soundFile)
{
    File() = soundFile.empty() ? Clip() : Clip::FromFile(soundFile);
}

}
