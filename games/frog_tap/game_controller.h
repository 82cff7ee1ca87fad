#pragma once
#include "engine/scene/needed.h"
#include "games/host/game_launcher.h"
#include "games/kit/meters.h"

namespace engine {
class Animator;
class Speaker;
}

namespace frog_tap {

class CameraControl;
class CameraShake;
class LevelManager;
class PlayerControl;

class FrogTapSplash final : public GameLauncher {
    LaunchRules Rules() const override
    {
        return {._prefix = "FT", ._firstInput = FirstInput::Joystick, ._highscoreIsCoins = true};
    }
    DESCRIBE(FrogTapSplash, GameLauncher)
};

/// Counts the score and the flies that the frog has caught. The child pays with flies in the game's shop. Also opens
/// the game's menus.
class GameController final : public Component {
public:
    static GameController& instance() { return *FirstInScene<GameController>(); }

    void StartGame();
    // Shows the child when to tap. Call this function in every frame. When isMomentToTap becomes true, the hand in the
    // instructions taps, and the function returns true for about a second. During this time, don't change the direction
    // in which the frog aims, so that the child can tap, too.
    bool TapAt(bool isMomentToTap) const;
    void HideGameInstructions();
    void IncreaseScore();
    void IncreaseFlies(int fliesToAdd);
    [[nodiscard]] bool SpendFlies(int price);
    void GameOver();

    void PauseGame();
    void RestartGame();
    void GoHomeFromPauseMenu();
    void OpenShopMenu();
    void GoHomeFromShop();
    void ResumeGame() { _menuPause->Hide(); }
    void GoHomeFromGameOver() { Start(ResetValues(false)); }
    void CloseCreditsMenu();
    void OnBackButtonPressed(); // closes the open menu; if none is open, pauses the game

    Needed<LevelManager> _levelManager;
    Needed<CameraControl> _cameraControl;
    Needed<Object> _leftWall, _rightWall;
    Ref<PlayerControl> _playerControlScript;
    int _score = 0;

    static constexpr int Order = -10; // starts early: it puts up the walls, and others then place things between them

private:
    void OnStart() override;
    void ShowFlies();
    void GoHomeFrom(Object& menu);
    Routine ResetValues(bool playImmediately);

    Needed<CameraShake> _cameraShake;
    Needed<Object> _topSpikes, _bottomSpikes;
    Needed<Object> _menuMain, _menuShop, _menuGame, _menuPause, _menuCredits, _menuGameOver, _screenFade;
    Needed<Animator> _panelInstructions;
    Needed<Tally> _txtScore, _txtFlies;
    bool _showInstructions = true;
    float _timeInstructions = 4.5f; // how long the instructions show, in seconds; 0: until the first tap
    Clip _noEnoughFliesSFX, _flySFX;
    Ref<Job> _hidingInstructions;

    DESCRIBE(GameController, Component, _levelManager, _cameraControl, _leftWall, _rightWall, _cameraShake, _topSpikes,
             _bottomSpikes, _menuMain, _menuShop, _menuGame, _menuPause, _menuCredits, _menuGameOver, _screenFade,
             _panelInstructions, _txtScore, _txtFlies, _showInstructions, _timeInstructions, _noEnoughFliesSFX, _flySFX,
             StartGame, PauseGame, RestartGame, GoHomeFromPauseMenu, OpenShopMenu, GoHomeFromShop, ResumeGame,
             GoHomeFromGameOver, CloseCreditsMenu, OnBackButtonPressed)
};

}
