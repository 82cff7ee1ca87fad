#pragma once
#include "dependencies_container.h"

namespace CueSports {

/// Watches the balls during a shot, and raises OnShotOver when all of them are at rest.
class ShotProgressController final : public MatchPart {
public:
    std::vector<Ref<GenericBallBehaviour>> Balls; // the balls on the table, and those that will come back to it
    bool ShotIsInProgress = false;
    bool CheckForShotCompletion = false; // false in the first second after the blow
    Event<> OnShotOver;

    void ResetShotFlags() { ShotIsInProgress = CheckForShotCompletion = false; }

private:
    void OnPhysicsStep() override;
    DESCRIBE(ShotProgressController, MatchPart)
};

}
