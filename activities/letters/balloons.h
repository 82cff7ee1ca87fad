#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace engine {
class Text;
}

namespace letters {

/// Balloons sink one after another until the time is up. If the child taps a balloon, it bursts, and a letter appears
/// and says its name.
class BaloonGameFramework final : public PageActivity {
public:
    void Burst();
    void PlayAnim(); // shows the praise for three seconds
    void StopAnim();
    void Restart(); // opens the app's first scene, as at the start of the app
    HintSequence GetHints() override;

private:
    struct LetterData {
        std::string letter;
        Clip audio;
        DESCRIBE_RECORD(LetterData, letter, audio)
    };

    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnStart() override;
    void OnFrame() override;
    void CountDown();
    void ResetBalloon();
    void GenerateLetter(Point at);
    Point FreePlaceNear(Point at) const;
    void ShowBurstEffect(Point at);
    Object& CreateObj(const Object& kind, Point at) const;

    Clip Intro_VO;
    std::vector<Clip> burstSfx;
    /// CountDownTimer says how many seconds are left. balloonSpeed isn't a speed: it says how many seconds a balloon
    /// needs to sink through the whole screen.
    float CountDownTimer = 60, balloonSpeed = 6;
    float balloonDestroyTimer = 2; // how long a letter stays, in seconds
    Needed<Object> balloonCurrent, letterPerfab, balloonPopPerfab;
    Ref<Object> GreatText;
    std::vector<Picture> balloonSprites;
    std::vector<LetterData> lettersSprites;
    Needed<Text> TimerText, LetterCountText;
    int LetterCounter = 0;
    bool _isFalling = false;

    DESCRIBE(BaloonGameFramework, PageActivity, Intro_VO, burstSfx, CountDownTimer, balloonSpeed, balloonDestroyTimer,
             balloonCurrent, letterPerfab, balloonPopPerfab, balloonSprites, lettersSprites, TimerText, LetterCountText,
             GreatText, Burst, PlayAnim, StopAnim, Restart)
};

}
