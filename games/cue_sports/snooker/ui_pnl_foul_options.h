#pragma once
#include "engine/scene/needed.h"
#include "games/cue_sports/match/ui_foul_popup.h"

namespace CueSports {

class AIOpponent;

/// The popup after a foul in snooker. The other side chooses here how the match goes on. A computer player does so
/// after three seconds.
class UIPnlFoulOptions final : public UIFoulPopup {
public:
    /// What the popup's four buttons do. The Continue button is in the base class. An action is empty if the player
    /// doesn't have this choice.
    struct Choices {
        Action _onPlayAgain, _onContinue, _onFreeBall, _onReplaceBalls;
    };
    void ActivatePopup(Fouls foul, Choices choices, bool cueBallPotted, const AIOpponent* aiPlayer);

    // The buttons call these.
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
