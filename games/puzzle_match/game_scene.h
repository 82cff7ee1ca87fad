#pragma once
#include "engine/scene/needed.h"
#include "games/kit/meters.h"
#include "games/match_kit/goal_views.h"
#include "games/puzzle_match/board_view.h"

namespace puzzle_match {

/// Runs one level, from the popup with its goals to the win or the loss.
class GameScene final : public match_kit::BaseScene {
public:
    void RestartGame() { ResetLevelData(std::move(board.value().level)); }
    void ResetLevelData(Level level);
    void Continue(); // goes on after a loss; the child gets some more moves or seconds
    bool TakesTaps() const { return _phase == Phase::Playing && !HasPopup(); }

    std::optional<Board> board;
    Needed<BoardView> _view;
    int currentLimit = 0;

private:
    enum class Phase { Goals, Playing, Finished };
    void OnStart() override;
    void OnFrame() override;
    void StartGame();
    void OnPress(int cell);
    void Resolve(int cell, const Clearing& clearing);
    void ShowProgress();
    std::vector<match_kit::GoalProgress> Goals() const;
    Routine ApplyGravityAsync();
    void HighlightRandomMatch();
    void ClearSuggestion();
    Routine RegenerateLevel();

    bool IsTimed() const { return board->level.limitType == LimitType::Time; }
    void SetLimit(int limit);
    Routine StartCountdown();
    Routine AnimateLimitDown();
    void CheckEndGame();
    void Win();
    Routine AwardBoosters();
    void OpenEndPopup(bool isWon);

    void SetPurchasableBoostersData();
    void OnBoosterButtonPressed(int type);
    void PlaceBooster(int cell);
    void SetBoosterMode(std::optional<BoosterType> type);

    Needed<Text> limitText;
    Needed<Object> _movesTitle, _timeTitle, _boosterOverlay;
    Needed<Object> _firstHelp; // a hand that points to blocks to tap, for a child who is new or has stopped playing
    Needed<Tally> _score;
    Needed<match_kit::ProgressBar> progressBar;
    Needed<match_kit::GoalUi> goalUi;
    std::vector<Ref<Object>> _boosterButtons;
    TextMap<Picture> _goalIcons; // pictures of what the child has to collect; the keys are names such as "Ice"
    Picture _scoreIcon;

    Phase _phase = Phase::Goals;
    std::optional<BoosterType> _boosterMode;
    Cells suggestedMatchBlocks;
    float accTime = 0;
    int _falling = 0; // how many calls of ApplyGravityAsync are running
    Ref<Job> _countdown, _penalty;

    DESCRIBE(GameScene, BaseScene, _view, limitText, _movesTitle, _timeTitle, _boosterOverlay, _firstHelp, _score,
             progressBar, goalUi, _boosterButtons, _goalIcons, _scoreIcon, RestartGame, Continue,
             OnBoosterButtonPressed)
};

}
