#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "games/host/game_adapter.h"
#include "games/shooting_gallery/sgt_target.h"

namespace engine {
class Slider;
class Text;
}

namespace shooting_gallery {

constexpr std::string_view PLAYER_PREFS_HIGHSCORE = "ShooterGalleryHighscore";

class HandleShootingGalleryBehaviour final : public GameAdapter {
public:
    GameResult Result() const override;
    void LoadGameplay();
    void Restart();
    void SetScore(int score);

private:
    Needed<Object> MainMenuCanvas, GameplayPrefab;
    Ref<Object> _range;

    DESCRIBE(HandleShootingGalleryBehaviour, GameAdapter, MainMenuCanvas, GameplayPrefab, LoadGameplay, Restart)
};

struct Level {
    int scoreToNextLevel = 200;
    float timeBonus = 5;
    int maximumTargets = 2, ammo = 5;
    float movingSpeed = 1;
    DESCRIBE_RECORD(Level, scoreToNextLevel, timeBonus, maximumTargets, ammo, movingSpeed)
};

/// Runs one game: makes targets rise, lets the child aim and shoot, and counts time, ammunition and score.
class SGTGameController final : public Component, public HearsBack {
public:
    void Shoot();
    void Reload();
    void Pause();
    void Unpause();
    void ChangeScore(int change);
    bool HearBack() override;

    int score = 0, currentLevel = 0;
    float timeLeft = 30;
    bool isGameOver = false;

private:
    void OnStart() override;
    void OnFrame() override;
    const Level& Now() const { return levels.at(size_t(currentLevel)); }
    void Aim();
    void ShowFirstHelp();
    Routine SendWaves();
    void ShowTargets(int count);
    void HitBonus();
    Object& Announce(const Object& effect, std::string_view text, Point screen);
    void UpdateLevel();
    void UpdateAmmo();
    void End(Clip sound, bool isWon = false);

    float _unit = 150; // a length in screen units; speeds and targetShowArea are multiplied by it
    float startDelay = 1, showDelay = 3, hideDelay = 2, targetShowArea = 4, crosshairSpeed = 15, ammoBarWidth = 21;
    int hitTargetBonus = 10, ammo = 6;
    std::vector<Level> levels;
    bool isEndless = false;
    float gameSpeed = 1; // the speed of time, which is set again after a pause
    // _rows contains all targets. A target that moves out on one side comes back in on the other side.
    Needed<Object> _rows, gameCanvas, crosshair;
    Ref<Object> ammoBar;
    Needed<Object> _firstHelp; // a hand that points to a target, for a child who is new or has stopped playing
    Needed<Object> shotObject, bonusEffect, _timeEffect;
    Needed<Text> timeText, _levelText;
    Needed<Slider> progressCanvas;
    Clip soundReload, soundLevelUp, soundGameOver, soundVictory;

    std::vector<SGTTarget*> movingTargets;
    Point aimPosition; // the place on the screen at which the child aims
    bool usingMouse = true;
    int streak = 1, ammoLeft = 0;

    DESCRIBE(SGTGameController, Component, _unit, startDelay, timeLeft, showDelay, hideDelay, targetShowArea,
             crosshairSpeed, ammoBarWidth, hitTargetBonus, ammo, levels, isEndless, _rows, gameCanvas, crosshair,
             ammoBar, _firstHelp, shotObject, bonusEffect, _timeEffect, timeText, _levelText, progressCanvas,
             soundReload, soundLevelUp, soundGameOver, soundVictory, gameSpeed, Shoot, Reload, Pause, Unpause,
             ChangeScore)
};

}
