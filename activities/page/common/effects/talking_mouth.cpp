#include "activities/page/common/effects/talking_mouth.h"
#include "core/audio/audio_manager.h"
#include <algorithm>
#include <numeric>

COMPONENT(TalkingMouth);

static float LoudnessOf(const Speaker* speaker)
{
    if (!speaker || !speaker->IsPlaying())
        return 0;
    const std::vector<float> pitches = speaker->Spectrum(64);
    return std::accumulate(pitches.begin(), pitches.end(), 0.0f);
}

float TalkingMouth::Loudness() const
{
    const AudioManager* audio = AudioManager::instance();
    float loudness = LoudnessOf(audio ? audio->GetVoAudioSource() : nullptr);
    for (const Ref<Speaker>& speaker : _speakers)
        loudness = std::max(loudness, LoudnessOf(speaker.Get()));
    return loudness;
}

void TalkingMouth::OnFrame()
{
    constexpr float ScaleASecond = 9;
    const float loudness = Loudness();
    _loudest = std::max(_loudest, loudness);
    const float open = loudness > 0 ? std::min(1.0f, 1.5f * loudness / _loudest) : 0;
    Owner().SetScale({1, Towards(Owner().Scale()._y, Lerp(_shut, 1, open), ScaleASecond * Time::Frame()), 1});
}
