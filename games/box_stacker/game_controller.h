#pragma once
#include "engine/scene/needed.h"
#include "games/host/sound/audio_controller.h"
#include "games/kit/meters.h"
#include "games/kit/timed_hand.h"
#include <algorithm>
#include <array>
#include <utility>

namespace BoxStacker {

class SoundController final : public Component {
public:
    void StartGame() const { Play(startGameSound); }
    void GameOver() const { Play(gameOverSound); }
    void BoxSpawn() const { Play(boxSpawnSound); }
    void BoxCollide() const { Play(boxCollideSound); }

private:
    static void Play(const Clip& clip) { AudioController::Current().PlayClip(clip); }
    Clip startGameSound, gameOverSound, boxSpawnSound, boxCollideSound;

    DESCRIBE(SoundController, Component, startGameSound, gameOverSound, boxSpawnSound, boxCollideSound)
};

/// Counts the boxes of three piles, moves the view up as the piles grow, and ends the game.
class GameController final : public Component {
public:
    void IncrementScore(int platformIndex) { SetScore(platformIndex, currentScore[size_t(platformIndex)] + 1); }
    void SetScore(int platformIndex, int newScore);
    int GetScore() const { return std::ranges::max(currentScore); }
    void UpdateHighestPoint(float height) { SetHighestPoint(std::max(highestPoint, height)); }
    void SetHighestPoint(float height) { highestPoint = height; }
    Object& GetBoxObject(); // an unused box, which is still hidden
    void GameOver();
    /// Call this in every frame, to show the child when to drop the first box. When `isMomentToTap` becomes true, a
    /// hand taps, and the function returns true for about a second. Keep the box still during that second, so that the
    /// child has time to tap, too.
    bool TapAt(bool isMomentToTap) const;

    Needed<SoundController> soundController;

private:
    void OnStart() override;
    void OnFrame() override;
    void UpdateScore() { currentScoreDisplay->SetValue(GetScore()); }
    void StoreHighscore(int score);
    Object& AddBox();

    Needed<Object> boxSpawner, mainCamera, background; // these three move up together
    Needed<Tally> currentScoreDisplay;
    Needed<TimedHand> tapToDropText;
    Needed<Object> boxObject;
    int boxAmount = 50;
    float speed = 5;

    std::vector<Ref<Object>> boxObjects;
    std::array<int, 3> currentScore{};
    float highestPoint = 0;
    bool _hasEnded = false;

    DESCRIBE(GameController, Component, soundController, background, boxSpawner, mainCamera, currentScoreDisplay,
             tapToDropText, boxObject, boxAmount, speed)
};

}
