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

/// Plays its three levels in order, and lights a star for each.
class EmptyGameManager final : public PageActivity {
public:
    struct NamedClip {
        std::string name;
        Clip clip;
        DESCRIBE_RECORD(NamedClip, name, clip)
    };
    Clip GetAudioClip(std::string_view name) const; // empty if there is none of this name
    LevelType Level() const { return _curLevel; }
    void LevelCompleted();

    Clip _sand, _water, _marble;

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnStart() override { LoadLevel(); }
    void LoadLevel();
    Routine End();

    LevelType _curLevel = LevelType::kSandType; // the scene sets the level to begin with
    Needed<PageStars> _stars;
    std::vector<NamedClip> _audiClips;
    std::vector<Needed<Object>> _levelsPrefabs;
    Needed<Object> _stage;
    Ref<Object> _curLevelObj;

    DESCRIBE(EmptyGameManager, PageActivity, _sand, _water, _marble, _curLevel, _stars, _audiClips, _levelsPrefabs,
             _stage)
};

/// A figure that speaks, with a speech bubble.
class Speaking final : public Component {
public:
    /// Lasts as long as its clip. Without a clip it returns at once, and the bubble stays.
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
