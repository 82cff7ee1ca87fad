#pragma once
#include "engine/scene/needed.h"
#include "games/host/sound/audio_controller.h"
#include "games/host/store/game_constants.h"
#include "games/kit/meters.h"

namespace archery {

struct PlayerData {
    int _bestScore = 0;
    int _previousScore = 0;
};

/// Keeps the score and the number of arrows that are left. Also stores the child's last and best score.
class DataManager final : public Singleton<DataManager> {
public:
    int CurrentScore() const { return _currentScore; }
    int NumberOfArrows() const { return _numberOfArrows; }
    void SetCurrentScore(int score);
    void SetNumberOfArrows(int arrows);

    static PlayerData LoadPlayerData();
    static void SavePlayerData(PlayerData data);
    void SaveNewScore() const;

private:
    void OnStart() override;
    int _currentScore = 0;
    int _numberOfArrows = 5;
    Needed<Tally> _scoreText;
    Needed<Tally> _arrowsText;

    DESCRIBE(DataManager, Singleton<DataManager>, _scoreText, _arrowsText)
};

class GameManager final : public Singleton<GameManager> {
public:
    void CheckArrowsNumber(); // call it when an arrow has hit something or is lost; ends the game if none is left

private:
    DESCRIBE(GameManager, Singleton<GameManager>)
};

/// Shows the last and the best score on the splash (the start screen).
class ScorePanel final : public Component {
    void OnStart() override;
    Needed<Text> _previousScoreText;
    Needed<Text> _bestScoreText;

    DESCRIBE(ScorePanel, Component, _previousScoreText, _bestScoreText)
};

class AudioClips final : public Singleton<AudioClips> {
public:
    void PlayBubblePopSFX() const { AudioController::Current().PlayClip(_bubblePopSFX); }
    void PlayArrowImpactSFX() const { AudioController::Current().PlayClip(_arrowImpactSFX); }
    void PlayArrowSwooshSFX() const { AudioController::Current().PlayClip(_arrowSwooshSFX); }

private:
    Clip _bubblePopSFX, _arrowImpactSFX, _arrowSwooshSFX;

    DESCRIBE(AudioClips, Singleton<AudioClips>, _bubblePopSFX, _arrowImpactSFX, _arrowSwooshSFX, PlayBubblePopSFX)
};

}
