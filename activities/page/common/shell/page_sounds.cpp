#include "activities/page/common/shell/page_sounds.h"
#include "core/audio/audio_manager.h"

void PageSounds::Say(Clip voice)
{
    if (AudioManager* audio = AudioManager::instance())
        audio->PlayVOSound(std::move(voice));
}

void PageSounds::Effect(Clip clip)
{
    if (AudioManager* audio = AudioManager::instance())
        audio->PlayPrimarySFXSound(std::move(clip));
}

void PageSounds::Wrong()
{
    if (AudioManager* audio = AudioManager::instance())
        audio->PlayWrongSound();
}

Routine PageSounds::Hear(Clip voice, float longer)
{
    Say(voice);
    co_await Seconds(voice.Seconds() + longer);
}
