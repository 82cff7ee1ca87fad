#include "engine/sound/card.h"
#include "engine/scene/frame.h"
#include "engine/sound/mixer.h"
#include <SDL2/SDL.h>
#include <algorithm>
#include <atomic>

namespace engine {

namespace {
SDL_AudioDeviceID card = 0;
bool wasOpened = false;
std::atomic<uint64_t> lastPiece = 0;

void TakeSamples(void*, uint8_t* to, int bytes)
{
    lastPiece = SDL_GetPerformanceCounter();
    Mixer::Mix(reinterpret_cast<float*>(to), bytes / int(2 * sizeof(float)), Mixer::Clock::Card);
}
}

bool SoundCard::Open()
{
    wasOpened = true;
    if (card)
        return true;
    SDL_AudioSpec wanted{};
    wanted.freq = MixRate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.callback = &TakeSamples;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0)
        card = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    Pause(false);
    return card;
}

void SoundCard::Close()
{
    if (card)
        SDL_CloseAudioDevice(card);
    card = 0;
    wasOpened = false;
}

bool SoundCard::IsOpen() { return card; }
bool SoundCard::WasOpened() { return wasOpened; }

void SoundCard::Pause(bool paused)
{
    if (card)
        SDL_PauseAudioDevice(card, paused);
}

/// Opens the sound card again if the system's sound server has restarted, or has started later than the app. Each
/// attempt delays a frame. After failures the app therefore tries less and less often, down to once a minute.
static void ComeBack()
{
    constexpr uint64_t Soon = 5000, Seldom = 60000; // milliseconds
    static uint64_t next = Soon, pause = Soon;
    if (!wasOpened || SDL_GetTicks64() < next)
        return;
    if (!card || SDL_GetAudioDeviceStatus(card) == SDL_AUDIO_STOPPED) {
        SoundCard::Close();
        SDL_QuitSubSystem(SDL_INIT_AUDIO); // another driver may be the right one now
        pause = SoundCard::Open() ? Soon : std::min(2 * pause, Seldom);
    }
    next = SDL_GetTicks64() + pause;
}
static const FramePart comingBack{Phase::Input, 0, &ComeBack};

double SoundCard::SinceLastPiece()
{
    return double(SDL_GetPerformanceCounter() - lastPiece) / double(SDL_GetPerformanceFrequency());
}

}
