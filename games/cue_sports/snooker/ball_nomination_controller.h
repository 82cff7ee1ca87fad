#pragma once
#include "games/cue_sports/match/dependencies_container.h"

namespace CueSports {

/// Lets the player say which colour is next, by tapping one of the marked balls. Nobody can aim meanwhile.
class BallNominationController final : public MatchPart {
public:
    void ActivateBallNomination(const std::vector<int>& targetIDs);
    void NominateForAI(int aiTargetBallID) { Select(aiTargetBallID); }
    bool BallNominationActive() const { return !_marked.empty(); }

    Event<int> OnBallSelected;

private:
    void OnFrame() override;
    void Select(int ballId);
    void TurnOffIcons();

    std::vector<Ref<Object>> nominationIcons;
    float _reach = 0.12f; // how near a tap must be: a finger is wider than a ball
    std::vector<Ref<GenericBallBehaviour>> _marked;

    DESCRIBE(BallNominationController, MatchPart, nominationIcons, _reach)
};

}
