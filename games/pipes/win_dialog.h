#pragma once
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "games/kit/meters.h"
#include "games/pipes/audio_sources.h"

namespace pipes {

/// Shows what a won level has brought. Texts that the dialog doesn't have are skipped.
class WinDialog final : public Component {
public:
    void SetLevelTitle(std::string_view title);
    void SetTime(std::optional<int> seconds); // shows a dash for none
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
