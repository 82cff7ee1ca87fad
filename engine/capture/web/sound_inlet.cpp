#include "engine/capture/sound_inlet.h"
#include "engine/scene/frame.h"
#include "engine/scene/web/browser.h"

namespace engine {

static SoundInlet::Ear listener = nullptr;
static Js inlet = Js::null();

static void Listen()
{
    if (inlet.isNull())
        return;
    const auto samples = CopyOf<std::vector<int16_t>>(inlet.call<Js>("take"));
    listener(samples.data(), samples.size());
}
static const FramePart listening{Phase::Input, 1, &Listen};

std::vector<std::string> SoundInlet::Devices()
{
    return std::vector<std::string>(Script("mediaDevices")["microphones"].as<bool>(), "Microphone");
}

bool SoundInlet::Open(int rate, Ear ear)
{
    if (Devices().empty())
        return false;
    listener = ear;
    inlet = Script("SoundInlet").new_(rate);
    return true;
}

void SoundInlet::Close()
{
    Listen();
    inlet.call<void>("close");
    inlet = Js::null();
}

}
