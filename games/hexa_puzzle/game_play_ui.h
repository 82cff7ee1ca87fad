#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/slider.h"
#include "games/hexa_puzzle/progress.h"

namespace hexa_puzzle {

/// The clock of the timed mode. It counts down in whole seconds, and stops while another screen covers the game.
class TimeModeProgresssBar final : public Component {
public:
    void SetTimer(int seconds);
    void AddTime(int seconds);
    int GetRemainingTimer() const { return remainingTime; }

    bool _isRunning = false;
    Event<> TimeOver;

private:
    void OnFrame() override;

    Needed<Slider> imgTimerBar;
    // remainingTime changes in whole seconds, but the bar moves smoothly. During each second, the bar moves from
    // _shownTime to _tickGoal. Then _shownTime is set to _tickGoal, and _tickGoal to remainingTime.
    int remainingTime = 0, _shownTime = 0;
    int _tickGoal = 0;
    float _sinceTick = 0;

    DESCRIBE(TimeModeProgresssBar, Component, imgTimerBar)
};

class ScoreManager final : public Component {
public:
    static int PointsFor(int lines, int blocks);
    void SetScore(int score);
    void AddScore(int lines, int blocks);

    int Score = 0;

private:
    Routine Climb(int from);

    Needed<Text> txtScore, txtBestScore, scoreAnimator;
    Ref<Job> _climbing;

    DESCRIBE(ScoreManager, Component, txtScore, txtBestScore, scoreAnimator)
};

/// Runs one game, new or saved, up to the popup with the result.
class GamePlayUI final : public Component {
public:
    void StartGamePlay(GameMode mode);
    void RestartGame();
    void ResetGame(); // clears board, tray and score, but doesn't delete the saved game
    void OnPauseButtonPressed();
    // Ends the game. Despite the name, the child gets no second chance. Does nothing if the game has already ended.
    void TryRescueGame(GameOverReason reason);
    void SaveProgress();
    void SaveProgressExplicitly()
    {
        After(2, [this] { SaveProgress(); });
    }
    int GetRemainingTimer() const;

    Needed<GamePlay> gamePlay;
    Needed<BlockShapesController> blockShapeController;
    Needed<ScoreManager> scoreManager;
    Needed<TimeModeProgresssBar> timeModeProgresssBar;
    GameMode currentGameMode = GameMode::Classic;
    std::optional<GameOverReason> currentGameOverReason;

private:
    void OnCreate() override;
    void OnPause() override { SaveProgress(); }
    void OnShapePlaced(int lines, int blocks);
    void UpdateBombs();
    Routine ShowTimeTips();
    void OnGameOver();

    ProgressData progressData;

    DESCRIBE(GamePlayUI, Component, gamePlay, blockShapeController, scoreManager, timeModeProgresssBar,
             OnPauseButtonPressed)
};

}
