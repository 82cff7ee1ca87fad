#pragma once
#include "games/host/sound/audio_controller.h"

namespace adventure {

/// Plays the sounds that every game has, and those that several parts of the adventure share.
class AdventureAudioController final : public AudioController {
public:
    static inline Ref<AdventureAudioController> _myinstance;

    Clip _FinishGame, _SoundHit, _SoundHitEnemy, _Dynamite, _ColorBomb, _bosteraward;

private:
    void OnStart() override;

    DESCRIBE(AdventureAudioController, AudioController, _FinishGame, _SoundHit, _SoundHitEnemy, _Dynamite, _ColorBomb,
             _bosteraward)
};

}
