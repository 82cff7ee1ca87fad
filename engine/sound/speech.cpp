#include "speech.h"
#include "engine/core.h"
#include "mixer.h"
#include "speaker.h"
#include <algorithm>
#include <utility>

namespace engine {

bool IsAnyPlaying(const Function<bool(const Speaker&)>& test)
{
    for (const Speaker& speaker : All<Speaker>())
        if (speaker.IsPlaying() && !speaker.Loops() && test(speaker))
            return true;
    return false;
}

bool IsSentenceHeard()
{
    constexpr float Word = 1.5f; // seconds at most
    return std::ranges::any_of(Mixer::NowHeard(),
                               [](const Mixer::Heard& sound) { return sound._speaks && sound._clip.Seconds() > Word; });
}

static bool playsAnyway = false;

bool CanInterrupt() { return playsAnyway || !IsSaidInVain(); }

void PlayAnyway(Speaker& speaker, Clip clip)
{
    playsAnyway = true;
    speaker.PlayClip(std::move(clip));
    playsAnyway = false;
}

bool DoesAnybodySpeak()
{
    return std::ranges::any_of(Mixer::NowHeard(), &Mixer::Heard::_speaks) || // even if it isn't the speaker's own clip
           IsAnyPlaying([](const Speaker& speaker) { return Mixer::IsSpeech(speaker.GetClip()); }); // also if muted
}

}
