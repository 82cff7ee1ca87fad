#pragma once
#include "games/cue_sports/match/dependencies_container.h"

namespace CueSports {

/// In snooker, a player sometimes has to choose which ball to hit next. This object marks the balls that a child can
/// choose, and the child taps one of them. Nobody can aim before a ball is chosen.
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
    float _reach = 0.12f; // how near to a ball's middle a tap must be; a finger is wider than a ball
    std::vector<Ref<GenericBallBehaviour>> _marked;

    DESCRIBE(BallNominationController, MatchPart, nominationIcons, _reach)
};

}
