#pragma once
#include "games/host/game_adapter.h"

namespace BilliardGolf {

/// Connects billiard golf to the host, the app around the games. As coins, it reports the largest number of holes that
/// the child has made in a row.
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
