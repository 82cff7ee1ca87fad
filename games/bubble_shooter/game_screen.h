#pragma once
#include "engine/scene/needed.h"
#include "games/bubble_shooter/board_view.h"
#include "games/bubble_shooter/player_bubbles.h"
#include "games/bubble_shooter/shooter.h"
#include "games/kit/meters.h"

namespace bubble_shooter {

/// The screen on which a level is played, from the display of its goals until it is won or lost.
class GameScreen final : public match_kit::BaseScene {
public:
    bool CanShoot() const { return !_turn && !HasPopup() && playerBubbles->IsReady(); }
    void RestartGame();

    std::optional<Board> board;
    Needed<PlayerBubbles> playerBubbles;

private:
    void OnStart() override;
    void OnFrame() override;
    Routine Shoot(Point direction);
    void ShowProgress();
    Routine Win();
    Routine PlayOutTheRest();
    Routine RunOut();
    Routine Lose();
    match_kit::LevelPopup& OpenEndPopup(std::string_view name);
    void OnBoosterPressed(int type);
    void OnPauseButtonPressed();
    void Ask(Action onYes);
    void OnClick(match_kit::Popup& popup, std::string_view button, Action action);

    Needed<BoardView> _view;
    Needed<Shooter> shooter;
    Needed<Image> _background;
    Needed<Tally> _score;
    Needed<match_kit::ProgressBar> _progressBar;
    Needed<match_kit::GoalUi> _goals;
    Ref<match_kit::ObjectPool> _fireworks;
    std::vector<Ref<Object>> _boosterButtons;
    Needed<Object> _banner;
    /// A hand that shows how to aim. It is shown before the first shot of level 1, and in every level when the child
    /// does nothing for a while.
    Ref<Object> _firstHelp;

    LevelInfo _level;
    Colours _drawn;
    bool _hasContinued = false;
    Ref<Job> _turn; // runs during a shot, and at the end of the level

    DESCRIBE(GameScreen, BaseScene, playerBubbles, _view, shooter, _background, _score, _progressBar, _goals,
             _fireworks, _boosterButtons, _banner, _firstHelp, OnBoosterPressed, OnPauseButtonPressed)
};

}
