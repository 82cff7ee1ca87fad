#pragma once
#include "engine/core.h"
#include "engine/sound/clip.h"

namespace engine {
class Speaker;
}

namespace CueSports {

/// Plays the sounds of the table. They may overlap, and are louder for harder blows.
class SoundController final : public Component {
public:
    void PlayBallCollisionSound(float velocity);
    void PlayBallPottedSound() { PlayAnyOf(soundBallPotted, 1); }
    void PlayRandomCueStrikeSound() { PlayAnyOf(soundCueStrikes, 1); }
    void PlayBallPlacedOnTable() { PlayAnyOf({soundPlaceCueBall}, 1); }

private:
    void PlayAnyOf(const std::vector<Clip>& clips, float volume);
    std::vector<Clip> soundBallCollisionHard;
    std::vector<Clip> soundBallCollisionLight;
    std::vector<Clip> soundCueStrikes;
    std::vector<Clip> soundBallPotted;
    Clip soundPlaceCueBall;

    DESCRIBE(SoundController, Component, soundBallCollisionHard, soundBallCollisionLight, soundCueStrikes,
             soundBallPotted, soundPlaceCueBall)
};

}
