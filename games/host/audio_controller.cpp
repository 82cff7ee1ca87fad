#include "games/host/audio_controller.h"
#include "core/extensions/collections.h"
#include "games/host/mini_game_audio_manager.h"

COMPONENT(AudioController);

void AudioController::OnCreate()
{
    if (_instance)
        return Destroy();
    _instance = this;
}

void AudioController::playMusic() const
{
    if (MiniGameAudioManager* audio = MiniGameAudioManager::instance())
        audio->PlayMusic(Music);
}

void AudioController::PlayClip(Clip clip) const
{
    if (MiniGameAudioManager* audio = MiniGameAudioManager::instance())
        audio->PlayPrimarySFXSound(std::move(clip));
}

void AudioController::PlayBeside(Clip clip) const
{
    if (MiniGameAudioManager* audio = MiniGameAudioManager::instance())
        audio->PlaySecondarySFXSound(std::move(clip));
}

void AudioController::PlayVictoryMsg() const
{
    if (!VictoryAudios.empty())
        PlayClip(GetRandom(VictoryAudios));
}

void AudioController::PlayTutorialAudio(int count) const
{
    if (count >= 0 && count < int(TutorialAudios.size()))
        PlayClip(TutorialAudios[count]);
}
