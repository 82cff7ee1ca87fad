#pragma once
#include "engine/draw/effects/particles.h"
#include "engine/scene/needed.h"
#include "engine/ui/slider.h"
#include "games/host/ui_controller.h"
#include "games/kit/meters.h"

namespace EggConstantClass {
inline constexpr std::string_view DIAMOND = "EggScore";
inline constexpr int TOTAL_LEVEL = 10;
}

namespace Egg_up {

inline constexpr std::string_view LevelKey = "EUHighestlevel";

/// One climb of the egg. It shows the progress, counts the diamonds, and ends the game. Put it on the same object as
/// the LevelGenerator.
class GameManager final : public Component {
public:
    void AddDiamonds(int count);
    void Jumped(Point3 position);
    int Level() const { return _level; }
    bool IsOver() const { return gameOver; }

private:
    void OnStart() override;
    void OnFrame() override;
    void ShowHint();
    void ShowProgress();
    void GameOver(bool success);
    void DisablePlayer() { player->Hide(); }

    Needed<Tally> diamondCount, CurrentLevelText;
    Needed<Object> finishLine, holdToRotate, plusEffect;
    Ref<Object> player;
    Needed<Slider> progressBar;
    Needed<Graphic> backgroundOverlay; // gets darker as the egg rises
    Ref<Particles> backgroundParticles;
    float backgroundAlphaSpeed = 0.1f;
    Clip jumpAudio;

    int _level = 0, totalHeight = 0, currentHeight = 0; // the two heights are numbers of platforms
    /// `landing` is the height at which the egg last bounced. `lastHeight`, in spite of its name, is the greatest
    /// height at which the egg has bounced so far.
    float landing = 0, lastHeight = 0;
    float backgroundAlpha = 0;
    bool gameOver = false;

    DESCRIBE(GameManager, Component, diamondCount, CurrentLevelText, finishLine, player, holdToRotate, plusEffect,
             progressBar, backgroundOverlay, backgroundParticles, backgroundAlphaSpeed, jumpAudio)
};

}
