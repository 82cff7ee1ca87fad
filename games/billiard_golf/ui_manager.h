#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "games/kit/leading_hand.h"

class GameAdapter;

namespace BilliardGolf {

/// Shows the game's menu, and then the golf courses. When the ball misses the hole, the game is over, and this class
/// opens the game-over popup.
class BilliardGolf_UIManager final : public Component {
public:
    void PlayGame(); // called by the menu's button
    void RestartGame();

    // The game leaves these empty, because it uses the header and the popup that all games share. They are kept because
    // the schools' data files may set them.
    Ref<Text> score;
    Ref<Object> gameOverPanel;

private:
    void OnStart() override;
    void OnFrame() override;
    void ShowGameOverUI();

    Needed<Object> menuUI, playUI;
    /// A hand that shows how to pull the ball. It is shown until the child has got the ball into a hole once. After
    /// that, it is only shown when the child does nothing for a while.
    Needed<LeadingHand> _hint;
    Needed<GameAdapter> BilliardBehavior;

    DESCRIBE(BilliardGolf_UIManager, Component, menuUI, playUI, _hint, BilliardBehavior, score, gameOverPanel, PlayGame,
             RestartGame)
};

/// Shows the best score. Put it on an object with a Tally (games/kit/meters.h), which shows a number.
class HighScoreUI final : public Component {
    void OnStart() override;
    DESCRIBE(HighScoreUI, Component)
};

}
