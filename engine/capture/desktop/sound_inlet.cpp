#include "engine/capture/sound_inlet.h"
#include <SDL2/SDL.h>

namespace engine {

static SDL_AudioDeviceID device = 0;
static SoundInlet::Ear listener = nullptr;

std::vector<std::string> SoundInlet::Devices()
{
    std::vector<std::string> names;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO))
        return names;
    for (int i = 0; i < SDL_GetNumAudioDevices(1); ++i)
        names.emplace_back(SDL_GetAudioDeviceName(i, 1));
    SDL_QuitSubSystem(SDL_INIT_AUDIO); // otherwise SoundCard couldn't change to another driver
    return names;
}

bool SoundInlet::Open(int rate, Ear ear)
{
    listener = ear;
    SDL_AudioSpec wanted{};
    wanted.freq = rate;
    wanted.format = AUDIO_S16SYS;
    wanted.channels = 1;
    wanted.samples = 1024;
    wanted.callback = [](void*, uint8_t* bytes, int count) {
        if (SDL_GetAudioDeviceStatus(device) == SDL_AUDIO_STOPPED)
            return; // it was pulled out: the library goes on with silence
        listener(reinterpret_cast<const int16_t*>(bytes), size_t(count) / sizeof(int16_t));
    };
    // Try to open the default microphone even if Devices() finds none: the system's list may be wrong.
    if (SDL_InitSubSystem(SDL_INIT_AUDIO))
        return false;
    device = SDL_OpenAudioDevice(nullptr, 1, &wanted, nullptr, 0);
    if (device)
        SDL_PauseAudioDevice(device, 0);
    else
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    return device;
}

void SoundInlet::Close()
{
    SDL_CloseAudioDevice(device);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

}
