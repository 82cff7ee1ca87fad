#pragma once
#include "engine/motion/animator.h"
#include "engine/scene/needed.h"
#include "engine/ui/image.h"
#include "games/host/ui_controller.h"
#include "games/kit/meters.h"

namespace HSConstant {
inline constexpr int TOTAL_LEVEL = 10;
inline ThisSitting<int> CURRENT_LEVEL; // counted from 0
inline ThisSitting<int> SCORE;         // diamonds
}

namespace HappyStackGame {

inline constexpr std::string_view LevelKey = "HSHighestlevel";

/// Runs one level. It begins when the child taps. After the last shape a countdown runs, and then a popup ends the
/// level. This component belongs on the same object as the Spawner.
class GameManager final : public Component {
public:
    void StartGame();
    void Skip();
    void StartCountdown();
    void GameOver();
    void Sound(bool change);
    void Reload(bool fade);

    static inline ThisSitting<bool> instantGame; // true: the next level begins at once, without a tap

    static constexpr int Order = 1; // starts after the Spawner, which chooses the level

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
    Needed<Object> soundButtonLine; // a line across the sound button, shown while all sound is off
    float waitTime = 5;             // how long the clock's hand takes to go round once, in seconds

    bool started = false, done = false, reloading = false;
    static inline ThisSitting<bool> hideTransition;

    DESCRIBE(GameManager, Component, startPanel, gameOverPanel, transition, camAnim, skipButton, timer, confetti,
             floorTrigger, buttonSound, success, clockAudio, timeLabel, diamondsLabel, levelLabel, clockImage,
             clockCenter, soundButtonLine, waitTime, StartGame, Skip, Sound, Reload)
};

}
