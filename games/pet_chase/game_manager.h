#pragma once
#include "engine/motion/animator.h"
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/toggle.h"
#include "games/host/game_adapter.h"
#include "games/pet_chase/road.h"
#include <algorithm>

namespace pet_chase {

inline constexpr std::string_view BestDistanceKey = "PetChaseDistance", ScreenshakeKey = "Screenshake";

/// The game's main component. The child plays one run after another, and each run ends when both pets are lost. For
/// each run, this component makes a new copy of the object `PetChaseGame`.
class PetchaseHandleBehaviour final : public GameAdapter {
public:
    GameResult Result() const override { return {std::max(GameStore::GetInt(BestDistanceKey), HeaderScore())}; }
    void ResetAndRestart();

private:
    void OnStart() override;
    int HeaderScore() const override;
    void LeaveFromSplash() override { CloseGame(); }

    Needed<Object> PetChaseGame;
    Ref<Object> _currentGameplayObj;

    DESCRIBE(PetchaseHandleBehaviour, GameAdapter, PetChaseGame)
};

/// Controls one run, from the start panel to the game-over panel. Counts the metres, and shows a heart for each pet
/// that isn't lost.
class PetChaseGameManager final : public Component {
public:
    void StartGame();
    void PetDied();
    void Continue(); // begins a new run; doesn't go on with the old one
    void Pause(bool pause) { paused = pause; }
    bool IsRunning() const { return _gamePanel->Bool("Show"); }
    int WholeMetres() const { return int(_meters); }

    void OpenCloseSettings();
    void ToggleScreenshake(bool on);
    void ToggleMusic(bool on);
    void TipSound();

    bool paused = false;
    Needed<LevelSpawner_petchase> levelSpawner;

private:
    void OnStart() override;
    void OnFrame() override;
    void EndGame();
    void SetScore();
    Routine Restart();
    PetchaseHandleBehaviour& Adapter() const { return *Owner().GetAbove<PetchaseHandleBehaviour>(); }

    Needed<Animator> _startPanel, _gamePanel, _tip, _gameOverPanel, _settings, _transition;
    std::vector<Ref<Animator>> _hearts;
    Needed<Text> _distText, _bestText;
    Needed<Toggle> _screenshakeToggle, _musicToggle;
    Clip _buttonAudio, _tipSound, _deathSound;
    float _dogSpeed = 8.8f, _meters = 0;
    int _petCount = 2;

    DESCRIBE(PetChaseGameManager, Component, levelSpawner, _startPanel, _gamePanel, _tip, _gameOverPanel, _settings,
             _transition, _hearts, _distText, _bestText, _screenshakeToggle, _musicToggle, _buttonAudio, _tipSound,
             _deathSound, _dogSpeed, _petCount, StartGame, Continue, Pause, OpenCloseSettings, ToggleScreenshake,
             ToggleMusic, TipSound)
};

}
