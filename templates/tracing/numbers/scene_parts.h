#pragma once
#include "engine/core.h"
#include "engine/motion/animator.h"
#include "engine/scene/needs_beside.h"
#include "engine/sound/clip.h"
#include "engine/text/text.h"

// Small things for scenes around the numerals. The samples need none of them.
namespace tracing {

/// Goes on to another scene after a while.
class Logo final : public Component {
public:
    void LoadScene();

private:
    void OnStart() override;

    float sleepTime = 5;
    std::string nextSceneName;

    DESCRIBE(Logo, Component, sleepTime, nextSceneName, LoadScene)
};

/// Its animator brings it in while "Running" holds. It begins closed.
class Area : public Component, public NeedsBeside<Animator> {
public:
    void Open() { Get<Animator>()->SetBool("Running", true); }
    virtual void Close() { Get<Animator>()->SetBool("Running", false); }

protected:
    void OnEnable() override { Close(); }

    DESCRIBE(Area, Component, Open, Close)
};

class StarsEffect final : public Component {
public:
    void CreateStarsEffect();

private:
    Ref<Object> _effectTemplate, starsEffectParent;
    float starEffectZPosition = 0;

    DESCRIBE(StarsEffect, Component, _effectTemplate, starsEffectParent, starEffectZPosition, CreateStarsEffect)
};

class WinDialog final : public Area {
public:
    void Close() override;
    void SetLevelTitle(std::string_view title);
    Routine FadeStars();

    int starsNumber = 1;

private:
    std::vector<Ref<Animator>> _starsFading; // their children are their effects
    Ref<Text> levelTitle;
    Clip starSoundEffect;

    DESCRIBE(WinDialog, Area, starsNumber, _starsFading, levelTitle, starSoundEffect, SetLevelTitle, FadeStars)
};

/// Makes those of its templates that the scene lacks.
class SingletonManager final : public Component {
public:
    void InitManagers();

private:
    void OnCreate() override { InitManagers(); }

    std::vector<Ref<Object>> values;

    DESCRIBE(SingletonManager, Component, values, InitManagers)
};

}
