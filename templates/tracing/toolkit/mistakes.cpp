#include "templates/tracing/toolkit/mistakes.h"
#include "core/audio/audio_manager.h"

namespace tracing {

void Mistakes::Say(Clip beginHere)
{
    constexpr int Patience = 3;
    AudioManager& audio = *AudioManager::instance();
    ++_count % Patience == 0 && beginHere ? audio.PlayVOSound(beginHere) : audio.PlayWrongSound();
}

}
