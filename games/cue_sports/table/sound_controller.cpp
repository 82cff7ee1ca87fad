#include "sound_controller.h"
#include "core/extensions/collections.h"
#include "engine/sound/speaker.h"

namespace CueSports {

COMPONENT(SoundController);

void SoundController::PlayBallCollisionSound(float velocity)
{
    constexpr float lightSoundThreshold = 1;
    const bool isHard = velocity > lightSoundThreshold;
    PlayAnyOf(isHard ? soundBallCollisionHard : soundBallCollisionLight,
              isHard ? std::min(0.5f + velocity / 6, 1.0f) : 0.2f + 0.8f * velocity);
}

void SoundController::PlayAnyOf(const std::vector<Clip>& clips, float volume)
{
    if (!clips.empty())
        Get<Speaker>()->PlayOnceAt(GetRandom(clips), volume);
}

}
