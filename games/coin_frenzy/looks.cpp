#include "engine/motion/animation.h"
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "games/kit/chance.h"
#include "shell/language/localized_text.h"

namespace CoinFrenzyGame {

/// Plays a first clip, then an idle one, and now and then one of the others.
class CFGIdleAnimation final : public Component {
    void OnStart() override
    {
        if (Get<Animation>())
            Start(Idle());
    }
    Routine Idle()
    {
        for (Name clip = firstAnimation;; clip = GameKit::OneOf(randomAnimations)) {
            Get<Animation>()->PlayClip(clip);
            co_await Seconds(Get<Animation>()->Length(clip));
            if (idleAnimation != Name())
                Get<Animation>()->PlayClip(idleAnimation);
            if (randomAnimations.empty())
                co_return;
            co_await Seconds(GameKit::Within(randomAnimationDelay));
        }
    }

    Name firstAnimation, idleAnimation;
    std::vector<Name> randomAnimations;
    Point randomAnimationDelay{3, 10};

    DESCRIBE(CFGIdleAnimation, Component, firstAnimation, idleAnimation, randomAnimations, randomAnimationDelay)
};

/// Faces an object or a place, or turns its back on it.
class CFGLookAt final : public Component {
    void OnStart() override
    {
        if (!lookAtObject && lookAtTag != Name())
            lookAtObject = FindTagged(lookAtTag);
        Face();
    }
    void OnFrame() override
    {
        if (alwaysLookAtTarget)
            Face();
    }
    void Face()
    {
        const Point3 way = (lookAtObject ? lookAtObject->WorldPosition() : lookAtPosition) - Owner().WorldPosition();
        Owner().SetWorldRotation(TurnTo(lookAwayFromTarget ? -way : way));
    }

    Name lookAtTag = "MainCamera";
    Ref<Object> lookAtObject;
    Point3 lookAtPosition;
    bool alwaysLookAtTarget = false, lookAwayFromTarget = false;

    DESCRIBE(CFGLookAt, Component, lookAtTag, lookAtObject, lookAtPosition, alwaysLookAtTarget, lookAwayFromTarget)
};

/// Makes its objects swell one after the other, for ever.
class CFSplashEffect final : public Component {
    void OnStart() override { Start(Pulse()); }
    Routine Pulse()
    {
        co_await Seconds(1);
        while (!_objectsToAnimate.empty())
            for (const Ref<Object>& object : _objectsToAnimate) {
                co_await Tween::ScaleTo(*object, 1.1f, 0.75f);
                co_await Tween::ScaleTo(*object, 1, 0.25f);
            }
    }

    std::vector<Ref<Object>> _objectsToAnimate;

    DESCRIBE(CFSplashEffect, Component, _objectsToAnimate)
};

class CFSplashZoomIn final : public Component {
    void OnStart() override { Start(PopIn()); }
    Routine PopIn()
    {
        Owner().SetScale(0);
        co_await Tween::ScaleTo(Owner(), 1.1f, 0.5f);
        co_await Tween::ScaleTo(Owner(), 1, 0.15f);
    }

    DESCRIBE(CFSplashZoomIn, Component)
};

class CFGReadyGoEffect final : public Component {
    void OnStart() override
    {
        _ready->SetText(Localized("KEY_FRENZY_READY"));
        _go->SetText(Localized("KEY_FRENZY_GO"));
    }

    Needed<Text> _ready, _go;

    DESCRIBE(CFGReadyGoEffect, Component, _ready, _go)
};

COMPONENT(CFGIdleAnimation);
COMPONENT(CFGLookAt);
COMPONENT(CFSplashEffect);
COMPONENT(CFSplashZoomIn);
COMPONENT(CFGReadyGoEffect);

}
