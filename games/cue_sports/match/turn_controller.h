#pragma once
#include "dependencies_container.h"
#include "games/cue_sports/table/kinds.h"

namespace CueSports {

/// Who plays. A turn lasts from here until its shot is over; between two turns nobody can shoot.
class TurnController final : public MatchPart {
public:
    // Chosen in the menu, for the next match too.
    static inline GameMode gameMode = GameMode::PlayerVSAI;
    static inline GameType gameType = GameType::EightBall;

    bool PlayerOnesTurn() const { return playerOnesTurn; }
    void SetPlayerOnesTurn(bool isOnes); // a new turn, also for the same side
    void ToggleTurn() { SetPlayerOnesTurn(!playerOnesTurn); }
    void ResetTurn() { SetPlayerOnesTurn(playerOnesTurn); }
    void EndTurn();

    bool IsTurnOpen() const { return _isOpen; }
    bool AIOpponentsTurn() const;
    Player& PlayerOf(bool isOne) const;

    Event<bool> OnTurnToggle; // does a computer play now?

    static constexpr int Order = 100; // the first turn begins when everybody listens

private:
    void OnStart() override;
    void SetUpTurn(Player& player);
    bool playerOnesTurn = false;
    bool _isOpen = false;
    DESCRIBE(TurnController, MatchPart)
};

}
