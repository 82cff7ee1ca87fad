#pragma once
#include "engine/sound/clip.h"

namespace engine {
class Animator;
}

/// Makes the mascot move its beak and say something.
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
/// Like CharacterAnimationHandler, but for the mascot on a popup.
class CharacterAnimationOnPopupHandler final : public CharacterAnimationHandler {
    DESCRIBE(CharacterAnimationOnPopupHandler, CharacterAnimationHandler)
};

/// Plays an element's entry animation only when the element is shown for the first time. After that, it sets the
/// animator's value "persist", and the animator leaves out the entry animation.
class AnimationRestore final : public Component {
    void OnEnable() override;
    void OnDisable() override { _persist = true; }
    bool _persist = false;
    Ref<Animator> _animator; // null: the animator on this object

    DESCRIBE(AnimationRestore, Component, _animator)
};
