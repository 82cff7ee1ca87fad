#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace CueSports {

class AimLineController;
class BallSpinApplicator;
class FreeBallController;
class GenericBallBehaviour;
class Player;
class PlayerStringHelper;
class ShotInputController;
class ShotProgressController;
class ShotResultController;
class SoundController;
class TurnController;
class UIFoulPopup;
class UIPnlMatchResult;
class UIShotController;
class UISpinController;
class ViewController;

/// Put this on the outermost object of a match. The other components of the match use it to find each other.
class DependenciesContainer final : public Component {
public:
    Needed<AimLineController> aimLineController;
    Needed<BallSpinApplicator> ballSpinApplicator;
    Needed<FreeBallController> freeBallController;
    Needed<GenericBallBehaviour> cueBall;
    Needed<ShotInputController> shotInputController;
    Needed<ShotProgressController> shotProgressController;
    Ref<ShotResultController> shotResultController;
    Needed<SoundController> soundController;
    Needed<TurnController> turnController;
    Needed<UIFoulPopup> uiFoulPopup;
    Needed<UIPnlMatchResult> uiPnlMatchResult;
    Needed<UIShotController> uiShotController;
    Ref<UISpinController> uiSpinController;
    Needed<ViewController> viewController;

    Ref<Player> playerOne, playerTwo; // both are the same player in GameMode::FreeTable, where a child plays alone
    mutable Event<bool> OnMatchOver;  // raised with true if the first player has won

private:
    void OnCreate() override;
    Ref<Player> computerOne, computerTwo; // for the sides that no child plays
    DESCRIBE(DependenciesContainer, Component, aimLineController, ballSpinApplicator, freeBallController, cueBall,
             shotInputController, shotProgressController, shotResultController, soundController, turnController,
             uiFoulPopup, uiPnlMatchResult, uiShotController, uiSpinController, viewController, computerOne,
             computerTwo)
};

/// Base of the other components of a match.
class MatchPart : public Component {
protected:
    const DependenciesContainer& Match() const;

private:
    mutable Ref<DependenciesContainer> _match;
    DESCRIBE(MatchPart, Component)
};

}
