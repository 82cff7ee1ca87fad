#pragma once
#include "engine/core.h"

namespace engine {
class Text;
}

/// Base of every game's tutorial. After the last step it counts 3, 2, 1, and the game begins. A child who has done the
/// tutorial before only sees the countdown.
class MiniGameTutorialManager : public Component {
public:
    void IncreaseCount(); // call it when the child has done a step
    Routine StartCountDown();

    bool IsDone = false;  // true after the countdown; until then, the child can't open the settings
    static bool IsOver(); // also true if the game has no tutorial

    static inline Ref<MiniGameTutorialManager> _instance;

protected:
    virtual void OnIncreaseCount() {}
    virtual void OnCompleteTutorial() {} // called after the countdown, when the game begins
    void OnStart() override;             // if you override it, call the base class's version

    int TutorialCount = 0;        // how many steps there are
    int CurrentTutorialCount = 0; // how many of them the child has done
    bool DontblurBg = false;
    Ref<Object> Blur;
    Ref<Object> HintPointers;
    Ref<Text> CountDown;

    DESCRIBE(MiniGameTutorialManager, Component, TutorialCount, DontblurBg, Blur, HintPointers, CountDown,
             IncreaseCount)
};

/// Disables its button until the tutorial is over. Put it on buttons that mustn't work before that.
class RestsInTutorial final : public Component {
    void OnFrame() override;
    DESCRIBE(RestsInTutorial, Component)
};
