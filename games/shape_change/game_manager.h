#pragma once
#include "engine/motion/animation.h"
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "games/host/game_adapter.h"

namespace ShapeChange {

/// Makes a new world for each run, and reports the child's best score to the school.
class HandleShapeChangeBehaviour final : public GameAdapter {
public:
    GameResult Result() const override;
    void RestartGame(); // begins a run, whether it is the first one or another

private:
    void OnStart() override;
    int HeaderScore() const override;

    Needed<Object> _splash, _playWorld; // _playWorld is copied to gameplayObject
    Ref<Object> gameplayObject;

    DESCRIBE(HandleShapeChangeBehaviour, GameAdapter, _splash, _playWorld, RestartGame)
};

class AudioManager final : public Singleton<AudioManager> {
public:
    void PlayBackgroundMusic() const { GameAudio().PlayMusic(backgroundMusic); }
    void ScoreSound() const { GameAudio().PlayPrimarySFXSound(scoreSound); }
    void DeathSound() const { GameAudio().PlayPrimarySFXSound(deathSound); }
    void TokenSound() const { GameAudio().PlaySecondarySFXSound(tokenSound); }
    void ColorChangeSound() const { GameAudio().PlaySecondarySFXSound(colorChangeSound); }
    void SkinSwitchSound() const { GameAudio().PlaySecondarySFXSound(skinSwitchSound); }

private:
    Clip backgroundMusic, scoreSound, deathSound, tokenSound, colorChangeSound, skinSwitchSound;

    DESCRIBE(AudioManager, Singleton<AudioManager>, backgroundMusic, scoreSound, deathSound, tokenSound,
             colorChangeSound, skinSwitchSound, ColorChangeSound, SkinSwitchSound)
};

/// Counts the points of this run, and the diamonds of all runs.
class ScoreManager final : public Singleton<ScoreManager> {
public:
    void IncrementScore();
    void IncrementToken();
    void DecrementToken(int count);
    int Score() const { return score; }

private:
    void OnStart() override { DecrementToken(0); }

    Needed<Text> scoreText, tokenText;
    int score = 0;

    DESCRIBE(ScoreManager, Singleton<ScoreManager>, scoreText, tokenText, DecrementToken)
};

/// Runs one game: start panel, play, end panel. On the start panel, the child can also change the mode.
class GameManager final : public Singleton<GameManager> {
public:
    void StartButton();
    void ChangeModeButton();
    void SkinsBackButton() { startPanel->Show(); } // for the Back button of a skin shop; this game has no such shop
    void RestartButton();
    void EndPanelActivation();
    bool IsOver() const { return _isOver; }

    bool modeIsNormal = true; // if false, everything is colourful, but the rules stay the same
    std::vector<Colour> colors;

private:
    void OnStart() override;
    void CheckMode();
    void HighScoreCheck();

    Needed<Object> startPanel, _playPanel, _spawner, background, _colourModeMark;
    Needed<Text> highScoreText;
    std::vector<Ref<Animation>> groundAnimations;
    Needed<Animation> _roadMarks;
    bool _isOver = false;

    DESCRIBE(GameManager, Singleton<GameManager>, colors, startPanel, _playPanel, _spawner, background, _colourModeMark,
             highScoreText, groundAnimations, _roadMarks, StartButton, ChangeModeButton, SkinsBackButton, RestartButton)
};

void Paint(Object& figure, Colour colour); // gives this colour to all 3D parts of the figure

}
