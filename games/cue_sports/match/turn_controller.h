#pragma once
#include "dependencies_container.h"
#include "games/cue_sports/table/kinds.h"

namespace CueSports {

/// Knows whose turn it is. A turn lasts until its shot is over; between two turns nobody can shoot.
class TurnController final : public MatchPart {
public:
    // Chosen in the menu. They stay the same for the next match.
    static inline GameMode gameMode = GameMode::PlayerVSAI;
    static inline GameType gameType = GameType::EightBall;

    bool PlayerOnesTurn() const { return playerOnesTurn; }
    void SetPlayerOnesTurn(bool isOnes); // begins a new turn, even for the same side
    void ToggleTurn() { SetPlayerOnesTurn(!playerOnesTurn); }
    void ResetTurn() { SetPlayerOnesTurn(playerOnesTurn); }
    void EndTurn();

    bool IsTurnOpen() const { return _isOpen; }
    bool AIOpponentsTurn() const;
    Player& PlayerOf(bool isOne) const;

    Event<bool> OnTurnToggle; // raised when a turn begins, with true if the computer plays

    static constexpr int Order = 100; // starts late, so that all others are listening when the first turn begins

private:
    void OnStart() override;
    void SetUpTurn(Player& player);
    bool playerOnesTurn = false;
    bool _isOpen = false;
    DESCRIBE(TurnController, MatchPart)
};

}
