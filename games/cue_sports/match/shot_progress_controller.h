#pragma once
#include "dependencies_container.h"

namespace CueSports {

/// Watches the balls during a shot, and raises OnShotOver when all of them are at rest.
class ShotProgressController final : public MatchPart {
public:
    std::vector<Ref<GenericBallBehaviour>> Balls; // the balls on the table, and those that will come back to it
    bool ShotIsInProgress = false;
    /// False until a second after the cue has hit the white ball. This keeps a shot from ending before the balls move.
    bool CheckForShotCompletion = false;
    Event<> OnShotOver;

    void ResetShotFlags() { ShotIsInProgress = CheckForShotCompletion = false; }

private:
    void OnPhysicsStep() override;
    DESCRIBE(ShotProgressController, MatchPart)
};

}
