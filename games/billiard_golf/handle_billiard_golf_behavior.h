#pragma once
#include "games/host/game_adapter.h"

namespace BilliardGolf {

/// Billiard golf under the host. Its coins are the most holes that the child has made in a row.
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
