#include "core/arabic/rtl_text.h"
#include "engine/scene/needed.h"
#include "engine/ui/button.h"
#include "games/host/store/game_store.h"
#include <algorithm>

namespace speeder_run {

struct StageEntry {
    std::string _stageName; // the name's key in the dictionary of translated texts
    std::string _sceneName = "Level1";
    int _starsToUnlock = 0;
    DESCRIBE_RECORD(StageEntry, _stageName, _sceneName, _starsToUnlock)
};

/// Browses the stages, with their best scores and stars.
class SRGStageSelector final : public Component {
public:
    void ChangeStage(int by)
    {
        const int count = std::max(int(_stages.size()), 1);
        _currentStage = ((_currentStage + by) % count + count) % count;
        GameStore::Set(_stagePlayerPrefs, _currentStage);

        const StageEntry& stage = _stages.at(size_t(_currentStage));
        _starBar->SetSize(_starBarSize * Point{float(StarsOf(stage)) / float(_maximumStars), 1});
        _highScoreText->SetNumber(HighScoreOf(stage));
        const int missing = stage._starsToUnlock - TotalStars();
        _buttonStartGame->SetUsable(missing <= 0);
        _starTextObject->SetText(missing <= 0
                                     ? stage._stageName
                                     : RtlText::LookUp("KEY_GAMES_STARS_NEEDED") + " " + std::to_string(missing));
    }

private:
    void OnStart() override
    {
        _starBarSize = _starBar->Size();
        _currentStage = GameStore::GetInt(_stagePlayerPrefs, _currentStage);
        ChangeStage(0);
    }

    static int HighScoreOf(const StageEntry& stage) { return int(GameStore::GetFloat(stage._sceneName + "HighScore")); }
    int StarsOf(const StageEntry& stage) const
    {
        return std::clamp(HighScoreOf(stage) / std::max(_scoreForStar, 1), 0, _maximumStars);
    }

    int TotalStars() const
    {
        int stars = 0;
        for (const StageEntry& stage : _stages)
            stars += StarsOf(stage);
        return stars;
    }

    std::vector<StageEntry> _stages;
    int _currentStage = 0;
    std::string _stagePlayerPrefs = "CurrentStage";
    int _scoreForStar = 100, _maximumStars = 3;
    Needed<Text> _highScoreText, _starTextObject;
    Needed<Button> _buttonStartGame;
    Needed<Object> _starBar;
    Point _starBarSize;

    DESCRIBE(SRGStageSelector, Component, _stages, _currentStage, _stagePlayerPrefs, _scoreForStar, _maximumStars,
             _highScoreText, _starTextObject, _buttonStartGame, _starBar, ChangeStage)
};

COMPONENT(SRGStageSelector);

}
