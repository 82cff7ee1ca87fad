#pragma once
#include "engine/motion/animator.h"
#include "engine/scene/needed.h"
#include "engine/ui/image.h"
#include "games/host/ui_controller.h"
#include "games/kit/meters.h"

namespace HSConstant {
inline constexpr int TOTAL_LEVEL = 10;
inline ThisSitting<int> CURRENT_LEVEL; // from 0
inline ThisSitting<int> SCORE;         // diamonds
}

namespace HappyStackGame {

inline constexpr std::string_view LevelKey = "HSHighestlevel";

/// One level: begins with a tap, counts down after the last shape, and ends with a popup. Part of the Spawner's object.
class GameManager final : public Component {
public:
    void StartGame();
    void Skip();
    void StartCountdown();
    void GameOver();
    void Sound(bool change);
    void Reload(bool fade);

    static inline ThisSitting<bool> instantGame; // the next start needs no tap

    static constexpr int Order = 1; // the Spawner must know its level first

private:
    void OnStart() override;
    void OnFrame() override;
    Routine CountDown();
    Routine LevelCompleted();
    void End();
    void Click() const { AudioController::Current().PlayClip(buttonSound); }

    Needed<Animator> startPanel, gameOverPanel, transition, camAnim, skipButton, timer;
    std::vector<Ref<Object>> confetti;
    Needed<Object> floorTrigger;
    Clip buttonSound, success, clockAudio;
    Needed<Text> timeLabel;
    Needed<Tally> diamondsLabel, levelLabel;
    Needed<Image> clockImage;
    Needed<Object> clockCenter;
    Needed<Object> soundButtonLine; // shown while all sound is off
    float waitTime = 5;             // seconds for a whole turn of the clock

    bool started = false, done = false, reloading = false;
    static inline ThisSitting<bool> hideTransition;

    DESCRIBE(GameManager, Component, startPanel, gameOverPanel, transition, camAnim, skipButton, timer, confetti,
             floorTrigger, buttonSound, success, clockAudio, timeLabel, diamondsLabel, levelLabel, clockImage,
             clockCenter, soundButtonLine, waitTime, StartGame, Skip, Sound, Reload)
};

}
