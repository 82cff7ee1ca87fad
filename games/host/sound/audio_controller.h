#pragma once
#include "games/host/sound/mini_game_audio_manager.h"

/// The sounds of one game. What has no clip is passed over. Games with further sounds derive from it.
class AudioController : public Component {
public:
    static AudioController& Current(); // the running game's; a silent one if it has none

    void playMusic() const;

    // These cut each other, but not what is said about the game …
    void PlayError() const { PlayClip(_Error); }
    void PlayTitle() const { GameAudio().Say(_titleclip); }
    void PlayQuitAudio() const { PlayClip(QuitAudio); }
    void StopQuitAudio() const;
    void PlayVictoryMsg() const; // any of them
    void PlayTutorialAudio(int count) const;
    void PlayClip(Clip clip) const;

    // … and these.
    void PlayCoinCollected() const { PlayBeside(_CoinsCollected); }
    void PlayGameOver() const { PlayBeside(_GameOVer); }
    void playExplosionSound() const { PlayBeside(_Explosion); }
    void PlayPowerUp() const { PlayBeside(_PowerupUsed); }

    void PlayEffect(Clip clip) const { GameAudio().PlayEffect(std::move(clip)); } // cuts nothing
    void OfferTitle(Clip clip);                                                   // taken unless the game has its own

    static inline Ref<AudioController> _instance; // of the running game
    static constexpr int Order = -90;             // the splash has a title for it

protected:
    void OnCreate() override; // derived ones call these too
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
