#include "games/host/sound/audio_controller.h"
#include "core/extensions/collections.h"

COMPONENT(AudioController);

void AudioController::OnCreate()
{
    if (_instance)
        return Destroy();
    _instance = this;
}

AudioController& AudioController::Current()
{
    static Ref<AudioController> silent;
    if (_instance)
        return *_instance;
    if (!silent) {
        silent = &Make("NoSounds", nullptr).Add<AudioController>();
        _instance = nullptr; // otherwise a game's own AudioController would destroy itself
    }
    return *silent;
}

void AudioController::playMusic() const { GameAudio().PlayMusic(Music); }
void AudioController::PlayClip(Clip clip) const { GameAudio().PlayPrimarySFXSound(std::move(clip)); }
void AudioController::PlayBeside(Clip clip) const { GameAudio().PlaySecondarySFXSound(std::move(clip)); }

void AudioController::StopQuitAudio() const
{
    if (QuitAudio) // without QuitAudio, this would stop another sound of the game
        GameAudio().StopPrimarySFXSound();
}

void AudioController::OfferTitle(Clip clip)
{
    if (!_titleclip)
        _titleclip = std::move(clip);
}

void AudioController::PlayVictoryMsg() const
{
    if (!VictoryAudios.empty())
        PlayClip(GetRandom(VictoryAudios));
}

void AudioController::PlayTutorialAudio(int count) const
{
    if (count >= 0 && count < int(TutorialAudios.size()))
        GameAudio().Say(TutorialAudios.at(count));
}
