#include "shell/effects/character_animation.h"
#include "core/audio/audio_manager.h"
#include "engine/motion/animator.h"

COMPONENT(CharacterAnimationHandler);
COMPONENT(CharacterAnimationOnPopupHandler);
COMPONENT(AnimationRestore);

void CharacterAnimationHandler::PlayAnimation()
{
    if (_characterAnimator)
        _characterAnimator->SetTrigger("Speak");
}

void CharacterAnimationHandler::OnSoundAnimationFrame()
{
    if (AudioManager::instance() && _qirelSound)
        AudioManager::instance()->PlayVOSound(_qirelSound);
}

void AnimationRestore::OnEnable()
{
    if (!_animator)
        _animator = Get<Animator>();
    if (_animator)
        _animator->SetBool("persist", _persist);
}
