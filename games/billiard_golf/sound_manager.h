#pragma once
#include "games/kit/sound_manager.h"

namespace BilliardGolf {

class SoundManager final : public GameKit::SoundManager {
public:
    void PlayHitSound(); // one of hitSounds, at random
    void PlayHoleSound() const;

private:
    Sound holeSound;
    std::vector<Sound> hitSounds;
    DESCRIBE(SoundManager, GameKit::SoundManager, holeSound, hitSounds)
};

}
