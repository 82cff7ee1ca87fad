#pragma once
#include "engine/scene/needed.h"
#include "games/cue_sports/match/ui_foul_popup.h"

namespace CueSports {

class AIOpponent;

/// After a foul in snooker, lets the other side choose how the match goes on. The computer takes three seconds for
/// this.
class UIPnlFoulOptions final : public UIFoulPopup {
public:
    /// What each button does. The last two are empty if they aren't offered.
    struct Choices {
        Action _onPlayAgain, _onContinue, _onFreeBall, _onReplaceBalls;
    };
    void ActivatePopup(Fouls foul, Choices choices, bool cueBallPotted, const AIOpponent* aiPlayer);

    // bound to the buttons
    void PlayAgain() { Choose(_choices._onPlayAgain); }
    void FreeBall() { Choose(_choices._onFreeBall); }
    void ReplaceBalls() { Choose(_choices._onReplaceBalls); }

private:
    void Choose(Action choice);
    void Decide(bool takesTheTable);

    Needed<Button> btnPlayAgain, btnFreeBall, btnReplaceBalls;
    Choices _choices;

    DESCRIBE(UIPnlFoulOptions, UIFoulPopup, btnPlayAgain, btnFreeBall, btnReplaceBalls, PlayAgain, FreeBall,
             ReplaceBalls)
};

}
