#include "shot_progress_controller.h"
#include "generic_ball_behaviour.h"
#include <algorithm>

namespace CueSports {

COMPONENT(ShotProgressController);

void ShotProgressController::OnPhysicsStep()
{
    if (!ShotIsInProgress || !CheckForShotCompletion)
        return;
    if (std::any_of(Balls.begin(), Balls.end(), [](const auto& ball) { return ball && ball->IsMoving(); }))
        return;
    OnShotOver.Raise();
    ResetShotFlags();
}

}
