#include "games/adventure/base/adventure_audio_controller.h"

namespace adventure {

COMPONENT(AdventureAudioController);

void AdventureAudioController::OnStart()
{
    _myinstance = this;
    AudioController::OnStart();
}

}
