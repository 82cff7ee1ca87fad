#pragma once
#include "games/wave_shooter/sas_player.h"
#include "games/wave_shooter/wave.h"

namespace wave_shooter {

// Returns the text in the app's language. Show the result in a plain Text, not in an RtlText: Arabic letters are
// already in the order in which a Text draws them, from left to right.
std::string Translated(std::string_view text);
void ForgetProgress(std::string_view stage);

/// Runs one stage: several waves of enemies, one after the other. Also keeps the score, and can pause or end the game.
/// The name of its object is part of the keys under which the progress is stored.
class SASGameController final : public Component {
public:
    // Starts the next wave, or ends the game after the last one. The tutorial calls this to start the first wave.
    void WaveCleared();
    Routine StartWave();
    void RepeatWave();
    Routine Victory();
    Routine Defeat();
    void GameOver(bool isWon);

    void AddScore(int addValue);
    void SetScoreMultiplier(float setValue) { _scoreMultiplier = setValue; }
    void GameSpeed(float setValue) { Time::Scale = _gameSpeed = setValue; }
    void PauseGame();
    void UnpauseGame();
    void ToggleOptions();

    void LoadProgress();
    void SaveProgress() const;
    void ClearProgress() const { ForgetProgress(Owner().NameText()); }
    // Returns the current wave's number as the child sees it. The first wave has the number 1. When the waves are
    // repeated, the numbers go on growing.
    int WaveNumber() const;

    int _score = 0;
    int _currentWave = 0;
    std::vector<Wave> _waves;
    EndlessMode _endlessMode;

private:
    void OnStart() override;
    void OnFrame() override;
    void MoveParallax() const;
    void RunWave(Wave& wave);
    Point PlaceBeyondAnEdge() const;
    std::string Key(std::string_view word) const { return std::string(Owner().NameText()) + std::string(word); }
    int WaveCount() const { return int(_waves.size()); }

    Ref<SASPlayer> _playerObject;
    std::vector<Ref<Object>> _parallaxObjects; // layers of the background, the nearest one first
    float _parallaxStrength = 0.2f;
    // Shows the score with zeros in front, such as 00250. In the data file, this object's text is a sample: "00000"
    // means that the score has at least five digits.
    Ref<Object> _scoreObject;
    float _scoreMultiplier = 1;
    Area _spawnArea;
    Ref<Object> _waveMessageObject, _victoryScreen, _gameOverScreen, _optionsScreen, _optionsButton, _inventoryMenu;
    bool _saveProgress = false;
    Clip _audioWave;
    float _gameSpeed = 1;

    Area _moveArea;
    int _digits = 1;
    bool _waveIsCleared = true; // true before the first wave and between two waves: no enemies appear
    bool _isPaused = false;
    bool _isOver = false;

    DESCRIBE(SASGameController, Component, _score, _currentWave, _waves, _endlessMode, _playerObject, _parallaxObjects,
             _parallaxStrength, _scoreObject, _scoreMultiplier, _spawnArea, _waveMessageObject, _victoryScreen,
             _gameOverScreen, _optionsScreen, _optionsButton, _inventoryMenu, _saveProgress, _audioWave, _gameSpeed,
             Defeat, AddScore, SetScoreMultiplier, GameSpeed, PauseGame, UnpauseGame, ToggleOptions)
};

}
