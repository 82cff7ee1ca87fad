#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "games/kit/meters.h"
#include "games/pipes/audio_sources.h"

namespace pipes {

/// Shows the time, the score and the stars of a level that the child has won. Some of these texts may be missing in the
/// dialog's data file.
class WinDialog final : public Component {
public:
    void SetLevelTitle(std::string_view title);
    void SetTime(std::optional<int> seconds); // shows a dash if there is no value
    void SetBestScore(std::optional<int> best);
    void SetScore(int score);
    Routine CountUp(int timeLeft, int scorePeriod, int pointsFactor); // turns the time into points, step by step
    Routine FadeStars(int count);

    int FinalScore = 0;

private:
    void OnEnable() override;

    Ref<Text> levelTitle, timeText, levelBestScore;
    Needed<Tally> levelScore;
    std::vector<Ref<Object>> _stars;
    Ref<AudioSources> _sources;
    Clip counterSFX, starSoundEffect;

    DESCRIBE(WinDialog, Component, levelTitle, timeText, levelBestScore, levelScore, _stars, _sources, counterSFX,
             starSoundEffect)
};

}
