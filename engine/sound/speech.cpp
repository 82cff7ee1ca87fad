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

static Ref<const Speaker> task;
void NoteTask(const Speaker& speaker) { task = &speaker; }
bool IsTaskHeard() { return task && task->IsPlaying(); }

bool DoesAnybodySpeak()
{
    return IsAnyHeard([](const Speaker& speaker) { return Mixer::IsSpeech(speaker.GetClip()); });
}

}
