#pragma once
#include "games/host/sound/mini_game_audio_manager.h"

/// Plays the sounds that most games need. A sound without a clip is skipped. Games that need more sounds derive a class
/// from this one.
class AudioController : public Component {
public:
    /// Returns the AudioController of the running game. If the game has none, returns an AudioController without clips.
    static AudioController& Current();

    void playMusic() const;

    // PlayTitle and PlayTutorialAudio play speech, which has its own channel. The other functions of this group share
    // one channel, on which a new sound replaces the old one.
    void PlayError() const { PlayClip(_Error); }
    void PlayTitle() const { GameAudio().Say(_titleclip); }
    void PlayQuitAudio() const { PlayClip(QuitAudio); }
    void StopQuitAudio() const;
    void PlayVictoryMsg() const; // plays one of VictoryAudios at random
    void PlayTutorialAudio(int count) const;
    void PlayClip(Clip clip) const;

    // These share another channel, on which a new sound also replaces the old one.
    void PlayCoinCollected() const { PlayBeside(_CoinsCollected); }
    void PlayGameOver() const { PlayBeside(_GameOVer); }
    void playExplosionSound() const { PlayBeside(_Explosion); }
    void PlayPowerUp() const { PlayBeside(_PowerupUsed); }

    void PlayEffect(Clip clip) const { GameAudio().PlayEffect(std::move(clip)); } // doesn't stop any other sound
    void OfferTitle(Clip clip); // this clip is used if the game has no title clip

    static inline Ref<AudioController> _instance; // of the running game
    static constexpr int Order = -90;             // created early, because GameSplash::OnCreate calls OfferTitle

protected:
    void OnCreate() override; // if you override OnCreate or OnStart, call the base class's version
    void OnStart() override { playMusic(); }
    void PlayBeside(Clip clip) const;

    Clip Music;
    Clip _CoinsCollected;
    Clip _PowerupCollected;
    Clip _PowerupUsed;
    Clip _Error;
    Clip _Explosion;
    Clip _GameOVer;
    Clip _titleclip;
    Clip QuitAudio;
    std::vector<Clip> VictoryAudios;
    std::vector<Clip> TutorialAudios;

    DESCRIBE(AudioController, Component, Music, _CoinsCollected, _PowerupCollected, _PowerupUsed, _Error, _Explosion,
             _GameOVer, _titleclip, QuitAudio, VictoryAudios, TutorialAudios, playMusic, PlayError, PlayTitle,
             PlayQuitAudio, PlayVictoryMsg, PlayTutorialAudio, PlayClip, PlayCoinCollected, PlayGameOver,
             playExplosionSound, PlayPowerUp, PlayEffect)
};
