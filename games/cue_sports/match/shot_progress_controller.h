#pragma once
#include "dependencies_container.h"

namespace CueSports {

/// Watches the balls during a shot, and raises OnShotOver when all of them are at rest.
class ShotProgressController final : public MatchPart {
public:
    std::vector<Ref<GenericBallBehaviour>> Balls; // the balls on the table, and those that will come back to it
    bool ShotIsInProgress = false;
    /// Becomes true one second after the cue has hit the white ball. Before that, a shot can't end, because the balls
    /// may not have started to move yet.
    bool CheckForShotCompletion = false;
    Event<> OnShotOver;

    void ResetShotFlags() { ShotIsInProgress = CheckForShotCompletion = false; }

private:
    void OnPhysicsStep() override;
    DESCRIBE(ShotProgressController, MatchPart)
};

}
