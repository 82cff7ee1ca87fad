#include "activities/discovery/faces.h"
#include "core/audio/audio_manager.h"
#include "engine/motion/animation.h"
#include "engine/scene/random.h"
#include "engine/sound/speaker.h"
#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

namespace solar_system {

COMPONENT(LipSyncTool);
COMPONENT(EyeBlink);
COMPONENT(EyeLookAt);

float LipSyncTool::BandVol(float fLow, float fHigh) const
{
    constexpr int Samples = 256;
    const auto bin = [](float hertz) { return std::clamp(int(hertz * Samples / 22050), 0, Samples - 1); };
    const std::vector<float> spectrum = Maybe(AudioManager::instance()->GetVoAudioSource())->Spectrum(Samples);
    const int first = bin(fLow), end = std::max(bin(fHigh), first) + 1;
    return std::accumulate(spectrum.begin() + first, spectrum.begin() + end, 0.f) / float(end - first);
}

void LipSyncTool::OnFrame()
{
    const float vol = BandVol(frqLow, frqHigh);
    _loudest = std::max(_loudest, vol);
    const bool talks = vol > _loudest * 0.03f;
    if (std::exchange(_isAnimationPlaying, talks) != talks)
        Get<Animation>()->PlayClip(talks ? "LipSyncSequence" : "Default");
}

void LipSyncTool::OnDisable()
{
    if (std::exchange(_isAnimationPlaying, false))
        Get<Animation>()->PlayClip("Default");
}

void EyeBlink::FindMistakes(std::vector<std::string>& mistakes) const
{
    if (_eyes.Get() == &Owner() || _lashes.Get() == &Owner())
        mistakes.push_back("eyes and lashes must be other objects, not the component's own");
}

void EyeBlink::SetOpen(bool open)
{
    if (_eyes)
        _eyes->SetShown(open);
    if (_lashes)
        _lashes->SetShown(!open);
}

void EyeBlink::StarBlinking()
{
    StopAll();
    Start(Blink());
}

Routine EyeBlink::Blink()
{
    for (;;) {
        SetOpen(true);
        co_await Seconds(float(Random::Whole(1, 6)));
        SetOpen(false);
        co_await Seconds(0.2f);
    }
}

void EyeBlink::CloseEyesSincePlanetIsVisited()
{
    StopAll();
    SetOpen(false);
}

void EyeLookAt::OnFrame()
{
    if (!target)
        return;
    const Point3 way = Owner().Parent()->ToLocal(target->WorldPosition());
    const float part = std::min(maxDistance / std::max(std::hypot(way._x, way._y), 0.001f), 1.f);
    Owner().SetPosition({way._x * part, way._y * part, 0});
}

}
