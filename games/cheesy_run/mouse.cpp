#include "games/cheesy_run/mouse.h"
#include "engine/motion/animator.h"
#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "games/cheesy_run/game_manager.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/kit/meters.h"

namespace cheesy_run {

COMPONENT(Mouse);

void Mouse::MouseJump()
{
    if (_jumpsLeft == 0 || Time::Scale == 0)
        return;
    --_jumpsLeft;
    if (!GameAudio().IsPrimarySFXSoundPlaying())
        GameAudio().PlayPrimarySFXSound(_jumpSound);
    Get<Animator>()->Play("Mouse_Jump");
    // This is the speed that a force of 50 * _maxJump would give in one physics step. The speed must change at once.
    // Otherwise HearTriggerStay would take the mouse to be on the floor still, and reset _jumpsLeft.
    Body& body = *Get<Body>();
    body.SetVelocity({body.Velocity()._x, float(_maxJump) * 50 * Time::PhysicsStep / body.Mass()});
    Burst("Dust", Owner());
}

void Mouse::HearTriggerStay(const Contact& contact)
{
    const bool isLeaving = Get<Body>()->Velocity()._y > 1;
    if (contact._name != "GroundCollider" || isLeaving)
        return;
    _jumpsLeft = 2;
    if (Animator& animator = *Get<Animator>(); animator.State() != "Mouse_Run")
        animator.Play("Mouse_Run");
}

void Mouse::HearTriggerEnter(const Contact& contact)
{
    // Both of the mouse's colliders report what they touch; only the trigger counts.
    if (!contact._object || !contact._own->IsTrigger())
        return;
    const std::string_view name = contact._name.Text();
    if (name.starts_with("Cheese"))
        return Eat(*contact._object);
    const bool isCat = name.starts_with("Enemy");
    if (!isCat && !name.starts_with("Trap"))
        return;
    contact._other->SwitchOn(false);
    StopRun(isCat ? *_enemyMenu : *_trapMenu, isCat ? _enemySound : _trapSound);
}

void Mouse::Eat(Object& cheese)
{
    if (!GameAudio().IsSecondarySFXSoundPlaying())
        GameAudio().PlaySecondarySFXSound(AnyButLast(_cheeseSound));
    Burst("Sparkle", cheese, 1.5f);
    cheese.Destroy();
    GameManager::instance()->SetTime();
}

void Mouse::StopRun(Object& reason, Clip sound)
{
    Time::Scale = 0;
    BaseGameBehaviour::KeepResult(GameManager::instance()->Score());
    GameAudio().PlayPrimarySFXSound(sound);
    for (Object* menu : {&*_enemyMenu, &*_trapMenu, &*_timeMenu})
        menu->SetShown(menu == &reason);
    _chestsMenu->Show();
    _gameOverMenu->Show();
}

}
