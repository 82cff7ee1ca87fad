#include "speech.h"
#include "engine/core.h"
#include "mixer.h"
#include "speaker.h"

namespace engine {

bool IsAnyHeard(const Function<bool(const Speaker&)>& test)
{
    for (const Speaker& speaker : All<Speaker>())
        if (speaker.IsPlaying() && !speaker.Loops() && test(speaker))
            return true;
    return false;
}

bool DoesAnybodySpeak()
{
    return IsAnyHeard([](const Speaker& speaker) { return Mixer::IsSpeech(speaker.GetClip()); });
}

}
