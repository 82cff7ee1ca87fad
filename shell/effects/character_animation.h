#pragma once
#include "engine/sound/clip.h"

namespace engine {
class Animator;
}

/// The mascot moves its beak and says something.
class CharacterAnimationHandler : public Component {
public:
    void PlayAnimation();
    void OnSoundAnimationFrame(); // called by the animation

private:
    Clip _qirelSound;
    Ref<Animator> _characterAnimator;

    DESCRIBE(CharacterAnimationHandler, Component, _qirelSound, _characterAnimator, PlayAnimation,
             OnSoundAnimationFrame)
};
/// The mascot on a popup.
class CharacterAnimationOnPopupHandler final : public CharacterAnimationHandler {
    DESCRIBE(CharacterAnimationOnPopupHandler, CharacterAnimationHandler)
};

/// Tells the animator beside it, by its value "persist", that the element was shown before, so that its entry animation
/// isn't played again.
class AnimationRestore final : public Component {
    void OnEnable() override;
    void OnDisable() override { _persist = true; }
    bool _persist = false;
    Ref<Animator> _animator; // null: the one on this object

    DESCRIBE(AnimationRestore, Component, _animator)
};
