#include "engine/motion/animation.h"

/// Put it beside an Animation: plays its intro in real time, even while the game stands still.
class AnimateUI final : public Component {
    void OnEnable() override
    {
        if (playOnEnabled)
            PlayAnimation();
    }
    void PlayAnimation()
    {
        Owner().SetRealTime(true);
        Get<Animation>()->PlayClip(introAnimation);
    }

    Name introAnimation;
    bool playOnEnabled = true;

    DESCRIBE(AnimateUI, Component, introAnimation, playOnEnabled, PlayAnimation)
};

COMPONENT(AnimateUI);
