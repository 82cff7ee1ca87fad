#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

class PageStars;
namespace engine {
class Animator;
class Text;
}

namespace empty_full {

enum class LevelType : int32_t { kSandType, kWaterType, kMarblesType };
DESCRIBE_ENUM(LevelType, kSandType, kWaterType, kMarblesType)

/// An activity with three levels: sand, water and marbles. It lights a star after each level.
class EmptyGameManager final : public PageActivity {
public:
    struct NamedClip {
        std::string name;
        Clip clip;
        DESCRIBE_RECORD(NamedClip, name, clip)
    };
    Clip GetAudioClip(std::string_view name) const; // returns an empty clip if there is none of this name
    LevelType Level() const { return _curLevel; }
    void LevelCompleted();

    Clip _sand, _water, _marble;

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnStart() override { LoadLevel(); }
    void LoadLevel();
    Routine End();

    /// The present level. To begin with another level than sand, set this in the data file.
    LevelType _curLevel = LevelType::kSandType;
    Needed<PageStars> _stars;
    std::vector<NamedClip> _audiClips;
    std::vector<Needed<Object>> _levelsPrefabs;
    Needed<Object> _stage;
    Ref<Object> _curLevelObj;

    DESCRIBE(EmptyGameManager, PageActivity, _sand, _water, _marble, _curLevel, _stars, _audiClips, _levelsPrefabs,
             _stage)
};

/// A character that speaks. A speech bubble shows what it says.
class Speaking final : public Component {
public:
    /// Shows the text in the speech bubble and plays the clip with this name. The bubble disappears when the clip ends.
    /// If there is no such clip, the routine ends at once and doesn't hide the bubble.
    Routine Say(std::string text, std::string clipName);

private:
    void Talk(bool talks) const;

    Ref<Animator> _mouthAnim;
    Needed<Object> _dialogueObj;
    Needed<Text> _dialogueText;
    int _lines = 0;

    DESCRIBE(Speaking, Component, _mouthAnim, _dialogueObj, _dialogueText)
};

}
