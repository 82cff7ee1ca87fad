#include "speech.h"
#include "engine/core.h"
#include "mixer.h"
#include "speaker.h"

namespace engine {

bool DoesAnybodySpeak()
{
    for (const Speaker& speaker : All<Speaker>())
        if (speaker.IsPlaying() && !speaker.Loops() && Mixer::IsSpeech(speaker.GetClip()))
            return true;
    return false;
}

}
