#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "games/kit/leading_hand.h"

class GameAdapter;

namespace BilliardGolf {

/// From the menu to the courses, and to the popup after a miss.
class BilliardGolf_UIManager final : public Component {
public:
    void PlayGame(); // bound to the menu's button
    void RestartGame();

    // For playing without the host's header and popup; the game has neither.
    Ref<Text> score;
    Ref<Object> gameOverPanel;

private:
    void OnStart() override;
    void OnFrame() override;
    void ShowGameOverUI();

    Needed<Object> menuUI, playUI;
    Needed<LeadingHand> _hint; // pulls the ball back until the first hole is made, and for who has stopped
    Needed<GameAdapter> BilliardBehavior;

    DESCRIBE(BilliardGolf_UIManager, Component, menuUI, playUI, _hint, BilliardBehavior, score, gameOverPanel, PlayGame,
             RestartGame)
};

/// Beside a Tally: the best score.
class HighScoreUI final : public Component {
    void OnStart() override;
    DESCRIBE(HighScoreUI, Component)
};

}
