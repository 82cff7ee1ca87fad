#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace engine {
class Text;
}

namespace taps {

/// Lets a balloon rise straight up, swaying a little. Put it on the balloon's object, together with a TransformTweener
/// (transform_tweener.h), which does all other movements of the balloon.
class Emojiballoon_moveManager final : public Component {
public:
    void SetInit(const Object& start);
    void RiseTo(Object& destination, float seconds);

    DESCRIBE(Emojiballoon_moveManager, Component)
};

/// Balloons with faces rise again and again until the child bursts them. The activity ends when the child has burst two
/// sets of balloons, or when the time is up.
class EmojiManager final : public PageActivity {
public:
    struct PathData {
        std::vector<Needed<Object>> starts, dests;
        DESCRIBE_RECORD(PathData, starts, dests)
    };

    // The scene calls these functions. `balloon` is the balloon's number in its set, counted from 0.
    void ShowBurstEffect(int balloon); // called when the child touches this balloon
    void FlyABalloon(int balloon);     // called when this balloon has flown out of sight; lets it rise again
    void CheckReachEnd();              // called after FlyABalloon(); once all balloons have flown, they swap paths

    HintSequence GetHints() override;

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnStart() override;
    void OnFrame() override;
    void GetAllBalloons();
    Routine Burst(Ref<Object> balloon);
    void Complete();

    std::vector<Needed<Object>> _balloons;
    std::vector<Needed<Object>> _balloons_RoundTwo;
    std::vector<Clip> _emojiVOs;
    PathData _PathsData;
    Needed<Text> _timerText, _scoreText;
    float _countDownTimer = 60;
    Clip _burstFX, _jiggleFX;

    std::vector<size_t> _orders{0, 1, 2, 3, 4, 5}; // for each balloon, the number of its path
    size_t _score = 0;
    int _countperloop = 0, _remainedBalloons = 0;
    bool _ispressed = false;

    DESCRIBE(EmojiManager, PageActivity, _balloons, _balloons_RoundTwo, _emojiVOs, _PathsData, _timerText, _scoreText,
             _countDownTimer, _burstFX, _jiggleFX, ShowBurstEffect, FlyABalloon, CheckReachEnd)
};

}
