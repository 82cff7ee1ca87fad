#pragma once
#include "games/host/game_adapter.h"

namespace BilliardGolf {

/// Connects billiard golf to the host, the app around the games. The game has no coins. In their place, the host gets
/// the child's record: the most holes in a row.
class HandleBilliardGolfBehavior final : public GameAdapter {
public:
    GameResult Result() const override;

private:
    void OnStart() override;
    int HeaderScore() const override;
    void LeaveFromSplash() override { CloseGame(); }
    DESCRIBE(HandleBilliardGolfBehavior, GameAdapter)
};

}
