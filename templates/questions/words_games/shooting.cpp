#include "templates/questions/words_games/shooting.h"
#include "core/audio/audio_manager.h"

namespace words_games {

void Shot::HearTriggerEnter(const Contact& contact)
{
    WordCarrier* carrier = CarrierOf(contact);
    if (!carrier)
        return;
    Owner().GetAbove<WordsGameBehavior>()->OnWordHit(*carrier);
    Destroy();
}

void Shooter::TargetWordCarrier(float)
{
    AudioManager::instance()->PlayVOSound(_bulletSound);
    CopyTo(_shot->Owner(), _shot->Owner().Parent(), {}).Show();
}

}
