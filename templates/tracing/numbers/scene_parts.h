#pragma once
#include "engine/core.h"
#include "engine/motion/animator.h"
#include "engine/scene/needs_beside.h"
#include "engine/sound/clip.h"
#include "engine/text/text.h"

// No scene in assets/ uses these components. Keep them: they belong to the format of the schools' data.
namespace tracing {

/// Opens another scene after `sleepTime` seconds.
class Logo final : public Component {
public:
    void LoadScene();

private:
    void OnStart() override;

    float sleepTime = 5;
    std::string nextSceneName;

    DESCRIBE(Logo, Component, sleepTime, nextSceneName, LoadScene)
};

/// A panel that can be opened and closed. Its animator shows it while the animator's value "Running" is true. At first,
/// the panel is closed.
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
    std::vector<Ref<Animator>> _starsFading; // the stars; FadeStars() makes them appear one after the other
    Ref<Text> levelTitle;
    Clip starSoundEffect;

    DESCRIBE(WinDialog, Area, starsNumber, _starsFading, levelTitle, starSoundEffect, SetLevelTitle, FadeStars)
};

/// Copies each object of `values` into the scene, unless the scene already has an object with the same name.
class SingletonManager final : public Component {
public:
    void InitManagers();

private:
    void OnCreate() override { InitManagers(); }

    std::vector<Ref<Object>> values;

    DESCRIBE(SingletonManager, Component, values, InitManagers)
};

}
