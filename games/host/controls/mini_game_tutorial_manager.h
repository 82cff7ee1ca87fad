#pragma once
#include "engine/core.h"

namespace engine {
class Text;
}

/// Base of every game's first steps. After the last one, or at once for a child who knows them, it counts 3, 2, 1 and
/// the game begins.
class MiniGameTutorialManager : public Component {
public:
    void IncreaseCount(); // the child has done a step
    Routine StartCountDown();

    bool IsDone = false;  // until then the game ignores the child's input
    static bool IsOver(); // or there is none

    static inline Ref<MiniGameTutorialManager> _instance;

protected:
    virtual void OnIncreaseCount() {}
    virtual void OnCompleteTutorial() {} // here the game begins
    void OnStart() override;             // derived ones call this too

    int TutorialCount = 0;
    int CurrentTutorialCount = 0;
    bool DontblurBg = false;
    Ref<Object> Blur;
    Ref<Object> HintPointers;
    Ref<Text> CountDown;

    DESCRIBE(MiniGameTutorialManager, Component, TutorialCount, DontblurBg, Blur, HintPointers, CountDown,
             IncreaseCount)
};

/// On a button that does nothing during the first steps: it sleeps so long.
class RestsInTutorial final : public Component {
    void OnFrame() override;
    DESCRIBE(RestsInTutorial, Component)
};
